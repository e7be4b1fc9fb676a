/*
 * Shows the chosen forum as a row and opens a sheet of forums to pick another. The choice itself
 * belongs to the parent, which passes forumId and hears of a change through onPick; this component
 * holds just the open state and a name to fall back on. Mounting requests the forum list, the
 * selector turns the stored ids and records into options, and the sheet requests further pages as
 * it needs them.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { createSelector } from 'reselect';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import { Icon } from '@/ui/icons/Icon';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { forumsLoadRequest } from '../lists/forumActions';
import { forumFilters, getForumIds } from '../lists/forumLists';
import { getForumsMap } from '../lists/forumsCache';

interface Props {
  forumId: number;
  title: string; // of the forum that was chosen at first
  onPick(forumId: number): void;
}

/**
 * Takes the first forum filter, or "all" if the list is empty. The same value must be used for
 * loading, selecting and the list state, or the sheet would show one list and page through
 * another.
 */
const [filter = 'all'] = forumFilters;
/**
 * Created once outside the component, so the result is remembered between renders and the options
 * below are rebuilt just when the ids or the forum records change.
 */
const getForums = createSelector(
  [(state: RootState) => getForumIds(state, filter), getForumsMap],
  entitiesFromCache,
);

/** The forum that a discussion belongs to. */
export function ForumPicker({ forumId, title: firstTitle, onPick }: Props) {
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const dispatch = useAppDispatch();
  const [isOpen, setOpen] = useState(false);
  // Serves while the chosen forum is not among the loaded ones. Later changes of the title
  // property are not taken over.
  const [title, setTitle] = useState(firstTitle);
  const forums = useAppSelector(getForums);
  const list = useListGetters(filter, state => getListState(state, 'forums'));
  // The last argument marks a refresh, as in loadMore below, so opening the form asks for the list
  // anew.
  useEffect(() => {
    dispatch(forumsLoadRequest(filter, null, true));
  }, [dispatch]);
  // Ids become strings because the selected option is compared as one; onSelect turns them back
  // into numbers.
  const options = useMemo(
    () =>
      forums.map(({ id, title: { raw, rendered } }) => ({
        value: String(id),
        text: titleTrim(raw ?? rendered),
      })),
    [forums],
  );
  // The loaded name wins over the remembered one. If forum 12 is not on a loaded page, the row
  // shows the title it was given, and changes to the list's name once that page arrives.
  const shown = options.find(({ value }) => value === String(forumId))?.text ?? title;
  // Filtering the label drops an empty name, so a screen reader gets no dangling comma when no
  // forum is chosen.
  return (
    <>
      <AppTouchableOpacity
        accessibilityLabel={[t('addTopic:forum'), shown].filter(Boolean).join(', ')}
        onPress={() => setOpen(true)}
        style={[styles.row, { backgroundColor: colors.bodyBg, borderColor: colors.borderColor }]}
      >
        <Icon fontIconName="comments" weight={400} size={20} tintColor={colors.textIconColor} />
        <Text style={global.textSmall}>{t('addTopic:forum')}</Text>
        <Text numberOfLines={1} style={[global.textSmall, styles.name]}>
          {shown}
        </Text>
        <Icon fontIconName="angle-down" weight={400} size={18} tintColor={colors.textIconColor} />
      </AppTouchableOpacity>
      <OptionsModal
        visible={isOpen}
        options={options}
        selectedOption={String(forumId)}
        maxHeight={windowHeight / 2}
        enableScroll
        loadMore={isRefresh => dispatch(forumsLoadRequest(filter, null, isRefresh))}
        filterListProps={{
          loadingState: list.getLoadingState(filter),
          isLastPage: list.getIsLastPage(filter),
          lastLoadedPage: list.getLastLoadedPage(filter),
          error: list.getErrorMessage(filter),
        }}
        onRequestClose={() => setOpen(false)}
        onSelect={({ value, text }) => {
          // Remembers the name along with the choice, so the row can still show it if a reload
          // leaves the forum out of the options.
          setTitle(text);
          onPick(Number(value));
        }}
        renderHeader={close => (
          <BottomSheetHeader
            title={t('forum:forumPickerHeaderTitle')}
            global={global}
            colors={colors}
            onClose={close}
          />
        )}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1, fontWeight: '600' },
});
