/*
 * Shows an album's title, date and counts in a row of fixed height, with a menu to rename or
 * delete it. The row reads the album from the cache by id, so a change to the record shows up here
 * without the parent's help. Both menu actions receive that album as their object, and the menu is
 * hidden from guests.
 */
import { CommonActions } from '@react-navigation/native';
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { parseIntSafe, type Id } from '@/common/records';
import { i18n, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { dotted } from '@/config/theme/rtl';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { glyph } from '@/ui/icons/glyph';

import { getAlbumsMap } from '../cache/albumsCache';
import { albumToViewModel } from '../cache/viewModels';
import { deleteProfileAlbum, editAlbum } from './albumActions';

interface Album {
  id: number;
  title: string;
}

const renaming: ActionButtonSpec<Album> = {
  icon: glyph('edit'),
  label: 'photos:edit',
  isNavigation: true,
  promptMessage: 'album:editTitle',
  // The prompt starts with the present title, which is why an unchanged answer has to be
  // recognised below.
  promptDefaultValue: ({ title }) => title,
  // With the title Rome, the answer Rome does nothing, Oslo sends the edit, and an empty or
  // missing answer leads to the alert.
  doFunction({ id, title }, text = '') {
    if (text === title) return undefined;
    if (text) return editAlbum(id, text);
    // The alert is returned as a function, not shown at once, so this branch hands back something
    // to run just as the edit does.
    return () => dialogs.alert(t('common:errorAlertTitle'), t('album:cantBeEmpty'));
  },
};

/** The screen goes back at once; the list loses the album when the site has removed it. */
const removal = (navigation: ScreenNavigation): ActionButtonSpec<Album> => ({
  icon: glyph('trash'),
  label: 'photos:deleteAlbum',
  danger: true,
  isNavigation: true,
  confirmMessage: 'common:areYouSure',
  doFunction({ id }) {
    // Leaving first also keeps the member from seeing the album screen turn into its notice that
    // the album is gone.
    navigation.dispatch(CommonActions.goBack());
    return deleteProfileAlbum(id);
  },
});

/**
 * The album screen passes this number to its grid as the extra height of the header, so the row
 * must really be this tall. Change the height here and not in the style.
 */
export const albumRowHeight = 68; // points

interface Props {
  albumId: Id;
  navigation: ScreenNavigation;
}

/** What an album is called and holds, above its photos. */
export function AlbumRow({ albumId, navigation }: Props) {
  const { global, colors } = useTheme();
  const record = useAppSelector(state => getAlbumsMap(state).get(String(albumId)));
  const album = useMemo(() => record && albumToViewModel({ config: i18n })(record), [record]);
  // Draws nothing until the album is in the cache, and again once it has been removed.
  if (!album) return null;
  // The photo count is parsed before it is compared, while the video count is used as it comes.
  const photos = parseIntSafe(album.photoCount);
  // Counts of zero are left out: an album with 3 photos and no videos shows the date and the photo
  // count, and an empty one just the date.
  const parts = [
    album.dateCreated,
    ...(photos > 0 ? [t('photos:photoCount', { count: photos })] : []),
    ...(album.videosCount > 0 ? [t('videos:videoCount', { count: album.videosCount })] : []),
  ];
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={1} style={[global.title, styles.title]}>
          {album.title}
        </Text>
        <Text numberOfLines={1} style={[global.textSmall, { color: colors.descLightTextColor }]}>
          {dotted(parts)}
        </Text>
      </View>
      <AuthWrapper actionOnGuestLogin="hide">
        <ActionSheetButton
          actionButtons={[renaming, removal(navigation)]}
          object={album}
          headerProps={{ title: t('photos:editAlbum') }}
          color={colors.textIconColor}
          touchableStyle={styles.options}
        />
      </AuthWrapper>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: albumRowHeight, flexDirection: 'row', alignItems: 'center', paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 2 },
  title: { fontWeight: FontWeights.semiBold },
  options: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
