# What nearly every file includes is read once. Angle brackets keep this checkout's path out of the list, so
# that ccache shares what it made between checkouts.
set(COMMON_HEADERS <algorithm> <cmath> <cstdint> <functional> <map> <memory> <optional> <string> <string_view>
                   <utility> <vector>)
set(GAME_HEADERS ${COMMON_HEADERS} <engine/scene/ComponentType.h> <engine/scene/SceneObject.h>)
set(TEST_HEADERS ${COMMON_HEADERS} <gtest/gtest.h> <gmock/gmock.h>)

# A file that forgot an include compiles with them, and in its group (Groups.cmake). To see which one did, build once
# with -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON -DCMAKE_UNITY_BUILD=OFF.
target_precompile_headers(engine PRIVATE ${COMMON_HEADERS})
target_precompile_headers(framework PRIVATE ${COMMON_HEADERS})
target_precompile_headers(game PRIVATE ${GAME_HEADERS})
