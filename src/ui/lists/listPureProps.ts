import type { ComponentType, ReactNode, RefObject } from 'react';
import type { Insets, PointProp, SectionListData, StyleProp, ViewStyle } from 'react-native';

import type { Id } from '@/common/records';
import type { TabNavigation } from '@/navigation/useTabPress';
import type { SharedValue } from '@/platform/animation';
import type { AccessRecord } from '@/records/common';
import type { SettingsRecord } from '@/records/settings';

import type { BackButtonOptions } from '../buttons/backButton';
import type { HeaderProps, ScrollHeaderProps } from '../header/ScrollHeader';
import type { EmptyText } from '../loaders/EmptyList';
import type { AppListProps } from './AppList';
import type { ListData } from './listData';
import type { ListHandle } from './listHandle';
import type { ListRequests } from './listUtils';

/** What a list screen reads of its navigation. */
export type ListNavigation = BackButtonOptions['navigation'] & TabNavigation & { isFocused(): boolean };

export interface ListRoute {
  name?: string;
  params?: { isMainNavigator?: boolean; item?: { fx_access?: AccessRecord } };
}

/** What `getListProps` is given; a screen adds its rows and its empty text. */
export interface ListPropsRecord<T> extends AppListProps<T> {
  searchTerm: string;
  searchToggled: boolean;
  isSearch: boolean;
}

/** What a screen makes of them. */
export interface ListLook<T> extends AppListProps<T> {
  emptySearchText?: EmptyText; // in place of the usual words for a search that finds nothing
}

type Drawing = ComponentType<Record<string, unknown>>;

export interface ListPureProps<T>
  extends
    Omit<ListRequests, 'filter' | 'online' | 'searchTerm' | 'advancedSearchParams'>,
    Omit<ScrollHeaderProps, 'headerProps' | 'scrollY' | 'navigation'> {
  getCount?(filter: string): number;
  getListProps(listProps: ListPropsRecord<T>): ListLook<T>;
  data?: ListData<T> | null;
  sections?: readonly SectionListData<T>[];
  filter?: string;

  filters?: readonly unknown[];
  filterType?: string; // kind of list
  renderFilter?(): ReactNode;
  filterLoading?: boolean;
  setFilterCount?(count: number | undefined): void;
  details?: unknown;
  disableSubFilters?: boolean;
  hideFilters?: boolean;
  filterStyles?: StyleProp<ViewStyle>;
  renderFilterExtraDependency?: unknown; // a change draws the filter bar anew
  filtersChangedCallback?(count: number | undefined): void;

  showSearch?: boolean;
  advancedSearchState?: object;
  searchOpenedCallback?(): void;
  searchClosedCallback?(): void;
  onSearchCallback?(): void;
  searchFocusedListTopSpace?: number;
  searchFocusedAnimationDuration?: number; // ms
  holdSearchAnimationWhileRefreshing?: boolean;

  headerHeight?: number;
  headerExtraHeight?: number;
  hideNavigationHeader?: boolean;
  disableNav?: boolean;
  headerProps?: HeaderProps & { noFilterHeader?: boolean };
  headerAction?: unknown; // for a customer's code
  hasIntercomButton?: boolean; // the screen lays one over the list's end
  animateProfileNavBackground?: boolean;
  stickyFilters?: boolean;
  disableAnimatedListHeaderIOS?: boolean;
  Before?: Drawing;
  After?: Drawing;
  isProfileList?: boolean;
  showFakeStatusBar?: boolean;

  scrollY?: SharedValue<number>;
  onScroll?: object; // a handler of the animation runtime, which then moves `scrollY`
  listRef?: RefObject<ListHandle | null>;
  listStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  extraData?: unknown;
  contentInset?: Insets;
  contentOffset?: PointProp;
  listWrapStyle?: StyleProp<ViewStyle>;
  progressViewOffsetAndroid?: number;
  enableManualLoad?: boolean;
  smallInitialSpinner?: boolean;

  additionalCondition?: boolean;
  shouldRefreshOnBack?: boolean;
  shouldRefreshOnReturn?: boolean; // to the app
  wantedIds?: readonly Id[]; // of a list that asks for its rows by these

  navigation: ListNavigation;
  route?: ListRoute;
  settings?: SettingsRecord | null; // with access rules of its own, in place of the site's
}
