/*
 * Keeps the choice between photos and albums in the store and draws the switch for it. A press
 * dispatches the new filter, `useStoredTab` reads it back, and the screen and the switch change
 * together. Groups use only the stored choice; the drawn switch is for members.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { FilterSegmented } from '@/ui/filters/FilterSegmented';

import { setFilterPhoto, setGroupFilterPhoto } from '../lists/listActions';
import { defaultPhotoFilter } from '../lists/ownerLists';

/**
 * Also the order of the segments, and the ends of their translation keys.
 */
const tabs = ['my-photos', 'my-albums'] as const;
type Tab = (typeof tabs)[number];

/**
 * Shared by the row and `headerExtraHeight`, so the room set aside matches what is drawn.
 */
const height = 52; // points

const setters = { profilePhotos: setFilterPhoto, groupPhotos: setGroupFilterPhoto };

/** Photos or albums, as the store says. Each visit begins with the photos. */
export function useStoredTab(list: keyof typeof setters, isOffered: boolean): Tab {
  const store = useAppStore();
  const filter = useAppSelector(state => state[list].details.filter);
  useEffect(() => {
    // A screen without the choice must not reset it on leaving.
    if (!isOffered) return undefined;
    return () => {
      // Read at the moment of leaving: `filter` from the render would be stale, as the effect
      // doesn't depend on it.
      const { filter: last } = store.getState()[list].details;
      if (last !== defaultPhotoFilter) store.dispatch(setters[list](defaultPhotoFilter));
    };
  }, [list, isOffered, store]);
  // An unknown stored value gives the default, and so does `my-albums` where the tabs aren't
  // offered.
  return (isOffered && tabs.find(each => each === filter)) || defaultPhotoFilter;
}

/** Switches a member's photos to the albums, on sites that have them. */
export function useAlbumTabs(isOffered: boolean) {
  const { global, colors } = useTheme();
  const hasAlbums = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_PROFILE_ALBUMS]),
  );
  const store = useAppStore();
  const tab = useStoredTab('profilePhotos', isOffered);
  const isShown = isOffered && hasAlbums;
  // React takes a new function for a new component and mounts the row again, so it is renewed only
  // when something it draws with changes.
  const After = useMemo(
    () =>
      function AlbumTabs() {
        return (
          <View style={styles.row}>
            <FilterSegmented<Tab>
              filters={tabs.map(value => ({ value, label: t(`profile:${value}`) }))}
              selectedFilter={tab}
              filterClickCallBack={chosen => store.dispatch(setFilterPhoto(chosen))}
              global={global}
              colors={colors}
            />
          </View>
        );
      },
    [tab, store, global, colors],
  );
  return { tab, tabs: isShown ? { After, headerExtraHeight: height } : {} };
}

const styles = StyleSheet.create({
  row: { height, justifyContent: 'center', paddingHorizontal: GUTTER },
});
