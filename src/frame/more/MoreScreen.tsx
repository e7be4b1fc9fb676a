/*
 * Draws the More menu: the member's own profile, the sections and a search over them. Sections
 * come from the route or the store, are filtered by the search term and then pass through
 * tabsList, where a customer's code may change them, before MoreSections draws them. The list
 * reports its scrolling through onScroll, and the headers move with adjustedScroll. What a press
 * on a row does comes from useMenuPress, and a customer's renderer for the whole screen gets the
 * same function together with the finished screen as own.
 */
import { type ComponentProps, useEffect, useMemo, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
  View,
} from 'react-native';

import { isColorDark } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { BARHEIGHT, GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import { useMenuPress } from '@/navigation/menu/useMenuNavigation';
import { getParam } from '@/navigation/routeNames';
import type { Screen } from '@/navigation/screenRegistry';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { type TabNavigation, useTabPress } from '@/navigation/useTabPress';
import { Animated } from '@/platform/animation';
import { device } from '@/platform/device';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getLinkHandlingChoice, LinkHandlingOptions } from '@/store/site/linkHandling';
import type { MoreSection } from '@/store/site/menu';
import { getLinkHandlingSetting } from '@/store/site/settings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel } from '@/store/viewModels/members';
import { usePictureSettings } from '@/ui/avatars/memberPictures';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { roomForIntercom } from '@/ui/buttons/intercomRoom';
import { AnimatedListHeader } from '@/ui/header/AnimatedListHeader';
import { ScrollHeader } from '@/ui/header/ScrollHeader';
import { InsetScrollView } from '@/ui/lists/InsetScrollView';
import { ListSearch } from '@/ui/lists/ListSearch';
import { useSearchTransition } from '@/ui/lists/listUtils';
import { SEARCH_HEIGHT } from '@/ui/lists/Search';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { ActiveNavigation } from '../focus/withActiveCallBacks';
import { filterSections, snapTarget } from './moreRows';
import { MoreSections } from './MoreSections';
import { ProfileItem } from './ProfileItem';
import { headerExtent, listTopSpace, restOffset, useMoreMotion, useSearchTravel } from './useMoreLayout';

/**
 * Three sources in one: the kit's navigation, the isActive and callbacks that withActiveCallBacks
 * adds, and what useTabPress needs to hear a press on the tab.
 */
type Navigation = ScreenNavigation & ActiveNavigation & TabNavigation;

interface Props extends AnimatedScroll {
  navigation: Navigation;
  route: { name: string; params?: object };
  /**
   * Only a boolean counts; anything else, null included, shows the field.
   */
  showSearch?: boolean;
  screenTitle?: string;
  containerPaddingTop?: number;
  /**
   * The list takes this and contentOffsetY on iOS only.
   */
  contentInsetTop?: number;
  contentOffsetY?: number;
  searchContainerPaddingTop?: number;
  /**
   * Takes away the search field together with the large title, which is drawn inside it.
   */
  hideNavigationHeader?: boolean;
  hideScrollHeader?: boolean;
}

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/**
 * Read once, when the module loads; a later change of device.os doesn't reach it.
 */
const isIos = device.os === 'ios';
/**
 * Made once, outside the components: a new component type at each draw would mount the list anew
 * and lose its scroll position.
 */
const AnimatedScrollView = Animated.createAnimatedComponent(InsetScrollView);
const nothingFound = { fontIconName: 'search-times', weight: 300 };
/**
 * One shared array, so that the memo over the sections isn't worked out again at each draw while
 * there are none.
 */
const noSections: readonly MoreSection[] = [];

/** The tab brings its sections along; opened from a header, the screen finds them in the store. */
function useSections(route: Props['route']): readonly MoreSection[] {
  const stored = useAppSelector(state => state.menuSettings.moreNavSections);
  const item = getParam<{ data?: { sections?: readonly MoreSection[] } }>('item', route);
  // Only null and undefined fall through: an empty list from the route stays empty and doesn't
  // give way to the store.
  return item?.data?.sections ?? stored ?? noSections;
}

/** Where web pages open: as the site says, or as the member has answered, which is read at each visit. */
function useLinkPreference(isActive: boolean): string {
  const siteChoice = useAppSelector(getLinkHandlingSetting) ?? '';
  const isAsked = siteChoice === LinkHandlingOptions.askMember;
  // Stays '' until the stored choice has been read. Later visits go on with the last answer while
  // they read again.
  const [answer, setAnswer] = useState('');
  useEffect(() => {
    if (!isActive || !isAsked) return undefined;
    // A choice that arrives after the screen was left, or after the site has stopped asking, is
    // dropped.
    let isCurrent = true;
    void getLinkHandlingChoice().then(choice => isCurrent && setAnswer(choice ?? ''));
    return () => {
      isCurrent = false;
    };
  }, [isActive, isAsked]);
  return isAsked ? answer : siteChoice;
}

/** A list that comes to rest settles with the search field either shown or hidden. */
function useSnapping(navigation: Navigation, isSearching: boolean) {
  const list = useRef<ScrollView>(null);
  // Allows one settling for each drag. Scrolling to a target can end with a momentum event of its
  // own, which would otherwise settle once more.
  const hasSnapped = useRef(false);
  const scrollTo = (y: number) => list.current?.scrollTo({ x: 0, y, animated: true });
  useTabPress(navigation, () => scrollTo(restOffset));
  const settle = ({ nativeEvent: { contentOffset, velocity } }: ScrollEvent) => {
    // A finger lifted from a list that still moves, at a velocity of 0.5 say, leaves the settling
    // to the end of the momentum; -0.5 counts alike, and a missing velocity counts as rest. While
    // the search is open, the list stays where it was left.
    if (Math.abs(velocity?.y ?? 0) > 0.1 || hasSnapped.current || isSearching) return;
    // Set before a target is looked for: even when snapTarget finds none, nothing more happens
    // until the next drag.
    hasSnapped.current = true;
    const target = snapTarget(contentOffset.y, restOffset, BARHEIGHT);
    if (target !== undefined) scrollTo(target);
  };
  // Spread onto the list as a whole. Without the ref no scrollTo would arrive, and without
  // onScrollBeginDrag the list would settle after the first drag only.
  return {
    ref: list,
    onScrollBeginDrag() {
      hasSnapped.current = false;
    },
    onScrollEndDrag: settle,
    onMomentumScrollEnd: settle,
  };
}

function OwnProfile({ navigation }: { navigation: Navigation }) {
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  const settings = useAppSelector(state => state.settings.settings);
  const pictures = usePictureSettings();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { moreScreenApi, screenHooksApi, profileScreenHooksApi } = getExternalCodeSetup();
  // One set of props for the app's own item and for a customer's in its place, so a change here
  // reaches both. Without a userObject, the view model is made from an empty record.
  const props: ComponentProps<typeof ProfileItem> = {
    user: memberToViewModel(user ?? {}),
    showProfile: screenHooksApi.moreScreenShowProfile,
    hideHandle: profileScreenHooksApi.hideHandle,
    colors,
    global,
    styles,
    settings,
    profileAvatarType: pictures.avatarType,
    enableProfileGravatar: pictures.enableGravatar,
    defaultProfileAvatarType: pictures.defaultAvatarType,
    defaultCustomProfileAvatarImage: pictures.defaultCustomAvatarImage,
    // Without an id a press does nothing. The id is written out again because the check narrows
    // user.id alone, not the record around it.
    navigateToUserProfile() {
      if (user?.id !== undefined) toUserBasedOnSettings(undefined, { ...user, id: user.id });
    },
  };
  // The wrapper gets its margin only around a customer's item; around the app's own it has no
  // style.
  const { MoreScreenProfileItem: Custom } = moreScreenApi;
  return (
    <View style={Custom && styles.customersItem}>
      <HookComponent Custom={Custom} Default={ProfileItem} navigation={navigation} {...props} />
    </View>
  );
}

/** The menu entries that have no tab of their own, with a search. */
function MoreScreenContent(props: Props) {
  const { navigation, route, adjustedScroll, onScroll } = props;
  const { moreScreenApi, screenHooksApi } = getExternalCodeSetup();
  const { global, colors } = useTheme();
  const readingColumn = useReadingColumn();
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  const auth = useAppSelector(state => state.auth);
  const user = useAppSelector(state => state.user.userObject);
  const [searchTerm, setSearchTerm] = useState('');
  const allSections = useSections(route);
  // Filtering comes before tabsList, so a customer's code is handed only the matches, and what it
  // adds isn't held against the search term.
  const found = useMemo(() => filterSections(allSections, searchTerm), [allSections, searchTerm]);

  const linking = useLinking(navigation);
  // isActive is a getter that asks the navigation at the moment of drawing, so the draw that
  // follows a return to the screen has the choice read again.
  const linkPreference = useLinkPreference(navigation.isActive);
  const navigateTo = useMenuPress(navigation, linking, linkPreference);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);

  const search = useSearchTransition(false, false, useSearchTravel(), 400);
  const { keyboardShown, keyboardHeight } = useKeyboard();
  // Tells the two ways in apart: as a tab, the screen has a large title that moves with the
  // scroll; opened from a header, it has none, and the animation of the scroll header's content is
  // off.
  const isTab = isMainNavigator(route);
  // The props come after search, so a prop of the same name wins; hasLargeTitle stands last and
  // can't be overridden.
  const motion = useMoreMotion({ ...search, ...props, hasLargeTitle: isTab });
  // An open search holds the snapping back, though a press on the tab still scrolls to the resting
  // offset.
  const snapping = useSnapping(navigation, search.searchToggled);

  const title = props.screenTitle ?? t('more:headerTitle');
  // With ?? a 0 that was passed in stays 0. This and the two values below are only proposals: each
  // goes through a function of moreScreenApi where it is used.
  const containerPaddingTop = props.containerPaddingTop ?? NAV_HEIGHT;
  const contentInsetTop = props.contentInsetTop ?? headerExtent;
  const contentOffsetY = props.contentOffsetY ?? restOffset;
  // MoreSections draws this result, while the text for an empty list goes by found alone.
  const sections = moreScreenApi.tabsList(
    found,
    dispatch,
    navigation,
    toUserBasedOnSettings,
    linking.attemptDeepLink,
    auth,
  );
  // Built at each draw, also when customMoreScreenRenderer is set, since it goes along as a prop.
  const own = (
    <View
      style={[
        global.settingsPage,
        {
          backgroundColor: colors.headerBg,
          paddingTop: moreScreenApi.containerPaddingTop({ containerPaddingTop }),
        },
      ]}
    >
      {props.hideScrollHeader ? null : (
        <ScrollHeader
          navigation={navigation}
          screenTitle={title}
          scrollY={adjustedScroll}
          disabled={search.searchToggled}
          disableContentAnimation={!isTab}
          loadingDeepLink={Boolean(linking.loadingDeepLink)}
        />
      )}
      {props.hideNavigationHeader ? null : (
        <Animated.View
          style={[global.bottomBorder, styles.search, { backgroundColor: colors.headerBg }, motion.header]}
        >
          <ListSearch
            {...search}
            searchTerm={searchTerm}
            setSearchTerm={setSearchTerm}
            t={t}
            global={global}
            colors={colors}
            showSearch={typeof props.showSearch === 'boolean' ? props.showSearch : true}
            headerDefaultHeight={motion.titleHeight}
            scrollY={isIos ? adjustedScroll : undefined}
            lightStyle={isColorDark(colors.headerBg)}
            Title={
              // Opened from a header, the screen has its way back there, with the title beside it.
              isTab ? (
                <AnimatedListHeader
                  title={title}
                  scrollY={adjustedScroll}
                  titleStyle={[global.appHeaderTitle, styles.title]}
                />
              ) : null
            }
          />
        </Animated.View>
      )}
      <Animated.View style={[styles.list, { backgroundColor: colors.bodyBg }, motion.list]}>
        <AnimatedScrollView
          {...snapping}
          onScroll={onScroll}
          scrollEventThrottle={16}
          keyboardShouldPersistTaps="handled"
          {...(isIos && {
            contentInset: { top: moreScreenApi.contentInsetTop({ contentInsetTop }) },
            contentOffset: { x: 0, y: moreScreenApi.contentOffsetY({ contentOffsetY }) },
          })}
          {...getTabBarAvoidingStyle(
            route,
            { backgroundColor: colors.bodyBg, paddingTop: listTopSpace },
            keyboardShown,
            keyboardHeight,
          )}
        >
          <View style={[readingColumn, styles.content]}>
            <OwnProfile navigation={navigation} />
            <MoreSections sections={sections} linkPreference={linkPreference} navigateTo={navigateTo} />
            {found.length === 0 ? (
              <EmptyList
                global={global}
                online={online}
                emptyText={
                  searchTerm
                    ? {
                        icon: nothingFound,
                        title: t('empty:moreScreenTitle'),
                        text: t('empty:moreScreenText'),
                      }
                    : { title: t('empty:appUnavailableTitle') }
                }
                iconStyle={{ tintColor: colors.borderColor }}
              />
            ) : null}
            <View style={{ height: endHeight + roomForIntercom() }} />
          </View>
        </AnimatedScrollView>
      </Animated.View>
      <IntercomButton />
      <TrackPlayerControllerMini />
    </View>
  );
  // onMenuItemPress, sections and user stand after the spread props and win over any of the same
  // name. These sections are the filtered ones, as they were handed to tabsList, not what it
  // returned.
  return (
    <HookComponent
      Custom={screenHooksApi.customMoreScreenRenderer}
      own={own}
      {...props}
      onMenuItemPress={navigateTo}
      sections={found}
      user={memberToViewModel(user ?? {})}
    />
  );
}

/**
 * This call runs while the module loads, before endHeight and styles below have their values. That
 * works because both are read only when the screen draws; reading them in the options here would
 * throw.
 */
export default withAnimatedhandler({
  adjustedScrollInitalValue: headerExtent - SEARCH_HEIGHT,
  restScroll: isIos ? -2 * GUTTER : 0,
})(MoreScreenContent) as Screen;

/**
 * Added to roomForIntercom() below the last row, so 30 points stay free even when that gives 0.
 */
const endHeight = 30;

/**
 * The search area lies over the list and doesn't push it down, so the list needs room of its own
 * at the top: listTopSpace, and on iOS the content inset as well.
 */
const styles = StyleSheet.create({
  title: { fontSize: 32 }, // oxlint-disable-line app/no-raw-text-sizes -- as the large titles of the other tabs
  list: { flex: 1 },
  content: { paddingHorizontal: GUTTER },
  customersItem: { marginTop: 20 }, // as the app's own has it
  search: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    zIndex: 1,
    paddingHorizontal: GUTTER,
  },
});
