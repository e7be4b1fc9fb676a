/*
 * Runs a small navigator of its own to show a tab's first screen and a screen opened above it. On
 * mounting, the sample menu is dispatched to the store; each screen then renders a Filter, which
 * hands filter state and a `renderFilter` function to the list given as its default renderer. The
 * list places those filters at the top of its scrolling content and connects its scroll position
 * to the header drawn over it.
 */
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { Animated } from '@/platform/animation';
import { useAppDispatch } from '@/store/hooks';
import { actionsAddToHeader, menuSettingsLoadingSuccess } from '@/store/site/menu';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { Filter, type FilteredListProps } from '@/ui/filters/Filter';
import { FilterSheetHost } from '@/ui/filters/FilterSheetHost';
import { HeaderAction } from '@/ui/header/HeaderAction';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { useIsMainScreen } from '@/ui/header/useHeaderRoute';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';

import { details, headerActions, menu, subfilters } from './menu';

/**
 * Kept outside the list, so the header gets the same object on each render.
 */
const headerProps = { headerAction: { key: HeaderAction.createPost, handler: () => undefined } };
const rows = Array.from({ length: 40 }, (_, at) => at + 1);

/**
 * The two scroll props belong together: `onScroll` must sit on the ScrollView, and
 * `adjustedScroll` goes to ScrollHeader. Without the first, nothing on this screen would feed the
 * position that the header follows. The chosen filter and subfilters are printed as JSON, so a
 * change in the chips or the sheet can be read directly.
 */
const List = withAnimatedhandler()<FilteredListProps>(function SampleList(
  props: FilteredListProps & AnimatedScroll,
) {
  const { global } = useTheme();
  // Opening a screen dispatches a raw `PUSH`, which adds a new `above` each time, even from
  // `above` itself, so the way back grows by one with each press.
  const navigation = useNavigation();
  // Picks the top padding, which keeps the first content clear of the header lying over the
  // ScrollView, and also turns off the header's content animation. Both uses need the same answer,
  // or the padding would not suit the header.
  const isMain = useIsMainScreen();
  const { filter, activeSubFilters, setFilterCount } = props;
  // Reports 128 for the filter `all` and 12 for any other, after rendering, since setting a
  // parent's state during render is not allowed. The arrow passes on what `setFilterCount`
  // returns, and React would run a returned function as a clean-up.
  useEffect(() => setFilterCount(filter === 'all' ? 128 : 12), [filter, setFilterCount]);
  return (
    <View style={global.container}>
      <Animated.ScrollView
        onScroll={props.onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={{ paddingTop: isMain ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT }}
      >
        {props.renderFilter()}
        <View style={styles.rows}>
          <Text style={global.text}>{JSON.stringify({ filter, activeSubFilters })}</Text>
          <AppButton
            global={global}
            label="Open a screen above"
            onPress={() => navigation.dispatch({ type: 'PUSH', payload: { name: 'above' } })}
          />
          {rows.map(row => (
            <Text key={row} style={global.text}>
              Row {row}
            </Text>
          ))}
        </View>
      </Animated.ScrollView>
      <ScrollHeader
        expended
        disableContentAnimation={isMain}
        headerProps={headerProps}
        navigation={navigation}
        screenTitle="Groups nearby"
        scrollY={props.adjustedScroll}
      />
    </View>
  );
});

/**
 * The filter names come from the keys of `details.filters` in the order they are written: all,
 * personal, invites. Being a module-level component, it keeps its identity; a function created
 * inside TabRoot would be a new type on each render and would remount the screen.
 */
const Chips = () => (
  <Filter
    filters={Object.keys(details.filters)}
    filterType="groups"
    screenTitle="Groups"
    subfilters={subfilters}
    details={details}
    showDirectoryCount
    showFilterArrow
    defaultRenderer={List}
  />
);
/**
 * The variant for the upper screen: the same filters and list, but without subfilters, title or
 * arrow.
 */
const Row = () => (
  <Filter
    filters={Object.keys(details.filters)}
    filterType="groups"
    details={details}
    showDirectoryCount
    defaultRenderer={List}
  />
);

/**
 * Created once, outside any component, because a navigator made during render would be a new
 * component type each time and lose its navigation state.
 */
const Stack = createStackNavigator();

/** The first screen of a tab: a large title that shrinks, the menu's actions, chips and their sheet. */
export function TabRoot() {
  const dispatch = useAppDispatch();
  // `dispatch` keeps its identity, so this runs once per mount. Effects run after the first
  // render, so the header has to cope with whatever menu the store held before. Nothing is undone
  // on unmounting, and the store keeps these entries.
  useEffect(() => {
    dispatch(menuSettingsLoadingSuccess(menu));
    dispatch(actionsAddToHeader(headerActions));
  }, [dispatch]);
  // The sheet host surrounds the navigator, so both screens share it. The navigator's own header
  // is off because the list draws one, and disabling `documentTitle` keeps this inner container
  // from renaming the browser tab. Just the root screen is given `isMainNavigator`.
  return (
    <View style={styles.frame}>
      <FilterSheetHost>
        <NavigationContainer documentTitle={{ enabled: false }}>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="root" component={Chips} initialParams={{ isMainNavigator: true }} />
            <Stack.Screen name="above" component={Row} />
          </Stack.Navigator>
        </NavigationContainer>
      </FilterSheetHost>
    </View>
  );
}

/**
 * The fixed height gives the navigator a bounded area within the page. The negative margin widens
 * the frame by 16 on either side, and the hidden overflow keeps headers and screen transitions
 * inside it.
 */
const styles = StyleSheet.create({
  frame: { height: 640, marginHorizontal: -16, overflow: 'hidden' },
  rows: { padding: 16, gap: 16 },
});
