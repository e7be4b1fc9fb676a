/*
 * Connects one tile of the grid to the store. From an id it reads the record, turns it into a view
 * model for the current user and passes that to the drawing component. A press goes back up with
 * the id, the index and the right to edit.
 */
import { memo, useMemo } from 'react';
import { View } from 'react-native';

import { i18n } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';

import { getMediaById } from '../cache/mediaCache';
import { photoToViewModel } from '../cache/viewModels';
import { type GridLayout, ITEM_MARGIN } from './gridLayout';
import { ListItemPhoto } from './ListItemPhoto';

interface Props {
  id: number;
  index: number; // in the whole list
  layout: GridLayout;
  editing: boolean;
  isSelected: boolean;
  isManager: boolean; // of the group that the grid belongs to
  onPress(id: number, index: number, mayEdit: boolean): void;
}

/** A tile reads its own record: a changed photo draws no other one anew. */
export const PhotosGridItem = memo(function PhotosGridItem(props: Props) {
  const { id, index, layout, editing, isSelected, isManager, onPress } = props;
  // The number becomes a string, the form in which the lookup takes an id.
  const record = useAppSelector(state => getMediaById(state)(String(id)));
  const currentUser = useAppSelector(state => state.user.userObject);
  const viewModel = useMemo(
    () =>
      record &&
      photoToViewModel({ config: i18n, currentUser, group: isManager ? { is_admin: true } : undefined })(
        record,
      ),
    [record, currentUser, isManager],
  );
  // An id without a record draws nothing, and the next tiles of the row move up into its place.
  if (!viewModel) return null;
  // The first tile of a row has no start margin: with four columns index 4 gives 4 % 4 = 0 and no
  // gap, index 5 gives 1 and a gap.
  return (
    <View style={{ marginStart: index % layout.columns ? ITEM_MARGIN : 0, marginBottom: ITEM_MARGIN }}>
      <ListItemPhoto
        viewModel={viewModel}
        label={record?.title ?? ''}
        width={layout.width}
        height={layout.height}
        editing={editing}
        isSelected={isSelected}
        onPress={() => onPress(id, index, viewModel.can_edit)}
      />
    </View>
  );
});
