interface Situation {
  isHidden?: boolean; // by the screen
  areTabsShown?: boolean;
  isLoading?: boolean; // what can be chosen is on its way
  activeCount: number;
  isFailed?: boolean;
  choices: number;
  isEmpty: boolean;
  isLoaded: boolean;
}

/** A blog without posts has nothing to filter, unless a filter is why there are none. */
export function areFiltersHidden(list: Situation): boolean {
  if (list.isHidden) return true;
  if (list.areTabsShown || list.isLoading || list.activeCount > 0) return false;
  if (list.isFailed && list.choices === 0) return true;
  return list.isEmpty && list.isLoaded;
}
