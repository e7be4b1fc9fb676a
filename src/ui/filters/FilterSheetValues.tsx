import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { motion } from '@/platform/motion';

import { afterFirstPages } from '../lists/firstPages';
import { useLatest } from '../sharedHooks/useLatest';
import { useReconnected } from '../sharedHooks/useReconnected';
import { useFilterBottomSheet } from './FilterSheetHost';
import { type FilterConfig, getFilterUtils } from './getFilterUtils';

/**
 * Keeps the app's one filter sheet up to date while its screen has the focus. It draws nothing, and stands apart from
 * the list, which need not be drawn anew whenever the sheet opens.
 */
export function FilterSheetValues(config: Omit<FilterConfig, 'setFilterProps'>) {
  const { activeFilter, activeSubFilters, filters, subfilters, filterListPropsMap, labels } = config;
  const { setFilterProps, closeFilter } = useFilterBottomSheet();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const utils = useLatest(getFilterUtils({ ...config, setFilterProps }));

  // Neither is needed for a screen that is about to show.
  useEffect(() => afterFirstPages(() => utils.current.onFilterMount()), [utils]);
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        utils.current.initialiseBottomSheet();
        closeFilter();
      }),
    [navigation, utils, closeFilter],
  );
  const areDetailsLoaded = !config.isProfileList && Boolean(config.details?.loaded);
  useReconnected(() => {
    if (!areDetailsLoaded) utils.current.onFilterMount();
  });
  useEffect(() => {
    if (!isFocused) return undefined;
    return motion.afterInteractions(() => utils.current.initialiseBottomSheet());
  }, [
    isFocused,
    activeFilter,
    activeSubFilters,
    filters,
    subfilters,
    filterListPropsMap,
    areDetailsLoaded,
    labels.courses,
    utils,
  ]);
  return null;
}
