/*
 * Registers the widget components with ComponentType, each under a name. It is a plain list that
 * keeps no state of its own; what a type offers for description stands in its own Describe.
 */
#include "engine/widgets/WidgetTypes.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/CenterOnChild.h"
#include "engine/widgets/CoverAll.h"
#include "engine/widgets/DragScroll.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/EdgeAnchors.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/GrowWithText.h"
#include "engine/widgets/GrowWithWidget.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PressScale.h"
#include "engine/widgets/ScrollBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/SideAnchor.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/SpriteWidget.h"
#include "engine/widgets/Stack.h"
#include "engine/widgets/Tabs.h"
#include "engine/widgets/TextEntry.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/Toggle.h"

namespace Quorlan::Engine {

// A new component needs its header above and a line here. The names are plain strings that match
// the classes now, but renaming a class doesn't change its string.
void RegisterWidgetTypes() {
    // Its header comes in through others, such as the one of TextureWidget.
    ComponentType::Register<Widget>("Widget");
    ComponentType::Register<Panel>("Panel");
    ComponentType::Register<Label>("Label");
    ComponentType::Register<SpriteWidget>("SpriteWidget");
    ComponentType::Register<TextureWidget>("TextureWidget");
    ComponentType::Register<Button>("Button");
    ComponentType::Register<PressScale>("PressScale");
    // Not everything here is a Widget: Toggle and TextEntry are components that listen to touches
    // and work beside a widget.
    ComponentType::Register<Toggle>("Toggle");
    ComponentType::Register<Slider>("Slider");
    ComponentType::Register<TextEntry>("TextEntry");
    ComponentType::Register<DropDown>("DropDown");
    ComponentType::Register<Grid>("Grid");
    ComponentType::Register<Stack>("Stack");
    ComponentType::Register<GrowWithText>("GrowWithText");
    ComponentType::Register<GrowWithWidget>("GrowWithWidget");
    ComponentType::Register<Tabs>("Tabs");
    ComponentType::Register<ScrollView>("ScrollView");
    ComponentType::Register<ScrollBar>("ScrollBar");
    ComponentType::Register<DragScroll>("DragScroll");
    ComponentType::Register<CenterOnChild>("CenterOnChild");
    ComponentType::Register<EdgeAnchors>("EdgeAnchors");
    ComponentType::Register<SideAnchor>("SideAnchor");
    ComponentType::Register<CoverAll>("CoverAll");
    ComponentType::Register<InterfaceRoot>("InterfaceRoot");
}

}  // namespace Quorlan::Engine
