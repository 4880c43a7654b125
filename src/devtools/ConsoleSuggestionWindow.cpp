/*
 * Shows a stretch of a longer list in a fixed number of rows. m_first is the index of the name in
 * the top row: the wheel, a new selection and a click all work through it. Show has to be called
 * with the full list whenever something may have changed, as the names are not kept here.
 */
#include "devtools/ConsoleSuggestionWindow.h"

#include <algorithm>

#include "engine/widgets/Button.h"

namespace Quorlan::Velmora {

void ConsoleSuggestionWindow::Describe(Engine::TypeDescriber<ConsoleSuggestionWindow>& type) {
    type.Required("title", &ConsoleSuggestionWindow::m_title);
    type.Required("rows", &ConsoleSuggestionWindow::m_rows);
    type.Field("autocompleteSelectedColor", &ConsoleSuggestionWindow::m_autocompleteSelectedColor);
}

void ConsoleSuggestionWindow::OnCreate() {
    for (std::size_t row = 0; row < m_rows.size(); ++row) {
        // m_first is read at the moment of the click, so the row stands for the name it shows
        // then.
        m_rows[row]->Object().GetComponent<Engine::Button>()->onClick.Add(
            [this, row] { onPick(m_first + row); });
    }
}

std::size_t ConsoleSuggestionWindow::LastStart() const {
    // With 10 names and 4 rows the last start is 6. Fewer names than rows give 0, as the unsigned
    // difference would wrap around.
    return m_count > m_rows.size() ? m_count - m_rows.size() : 0;
}

void ConsoleSuggestionWindow::ScrollToDisplaySelected(std::size_t selected) {
    if (selected < m_first) m_first = selected;
    // Moves no further than needed: with 4 rows from 0, selecting 5 gives a start of 2, so that 5
    // is in the bottom row.
    if (selected >= m_first + m_rows.size()) m_first = selected + 1 - m_rows.size();
}

bool ConsoleSuggestionWindow::OnScroll(float amount) {
    if (amount > 0 && m_first > 0) --m_first;
    if (amount < 0 && m_first < LastStart()) ++m_first;
    return true;
}

void ConsoleSuggestionWindow::Show(const std::string& title, const std::vector<std::string>& names,
                                   std::optional<std::size_t> selected) {
    m_count = names.size();
    // The list may have become shorter since the last call.
    m_first = std::min(m_first, LastStart());
    // Only a changed selection scrolls. Otherwise repeated calls with the same one would undo what
    // the wheel did.
    if (selected && selected != m_selected) ScrollToDisplaySelected(*selected);
    m_selected = selected;
    m_title->SetText(title);
    for (std::size_t row = 0; row < m_rows.size(); ++row) {
        const std::size_t index = m_first + row;
        m_rows[row]->Object().SetActive(index < names.size());
        if (index >= names.size()) continue;
        m_rows[row]->SetPlainText(names[index]);
        // Without a selection the comparison is false for each row, so none is coloured.
        m_rows[row]->Object().GetComponent<Engine::Button>()->SetDefaultColor(
            index == selected ? m_autocompleteSelectedColor : Engine::Color{});
    }
}

}  // namespace Quorlan::Velmora
