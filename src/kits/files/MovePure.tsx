/*
 * Draws the window in which a member walks through folders and picks the one to move something to.
 * The state of the walk and the actions come in through `move`, and the wording through `texts`,
 * so nothing is loaded or kept here. An open folder changes the way back, the status line, the
 * heading and the rows together, since all of them follow from `path` and `folders`. The button at
 * the bottom hands over to `move.move`.
 */
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { buttonRow } from '@/ui/buttons/buttonRow';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { ListFailure } from '@/ui/lists/ListFailure';

import type { Folder } from './folderTree';
import type { useFolderWalk } from './useFolderWalk';

/** What the window says, ready to be read. */
export interface MoveTexts {
  top: string; // title above the folders that lie in none
  cancel: string;
  notInFolder: string;
  willBeMovedTo(where: string): string;
  /**
   * Gets one title, or a whole path such as "A/B" when another folder is open.
   */
  currentlyIn(where: string): string;
  /**
   * Stands in an open folder without subfolders, when the item does not lie there yet.
   */
  moveHere: string;
  /**
   * Takes the place of `moveHere` when the item already lies in the open folder.
   */
  currentlyInAlbum: string;
  /**
   * Used at the top level alone; an empty folder further down gets one of the two texts above.
   */
  noFolders: string;
  create: string;
  move: string;
}

interface Props {
  texts: MoveTexts;
  icon: GlyphName; // of a folder
  groupName?: string;
  /**
   * Compared with the ids of the rows. The match is dimmed but can still be pressed; what holds
   * back a move is `canMove`.
   */
  itself?: string; // the folder that is being moved
  /**
   * Everything the folder walk returns, apart from the two fields that this window has no use for,
   * joined by what the caller knows about loading and moving.
   */
  move: Omit<ReturnType<typeof useFolderWalk>, 'tree' | 'target'> & {
    isLoading: boolean;
    isMoving: boolean;
    /**
     * Its presence is what marks a failure: an empty list then offers another try instead of
     * saying that there are no folders.
     */
    retry?(): void; // when the folders couldn't be loaded
    move(): void;
    /**
     * Without it the button for a new folder is left out, and the move button has the row to
     * itself.
     */
    createFolder?(): unknown; // where one can be made
  };
  closeMoveModal(): void;
}

const titlesOf = (path: readonly Folder[]) => path.map(({ title }) => titleTrim(title)).join('/');

/** What a move would do, or where the item lies: no folder goes into itself. */
function statusOf({ path, currentPath, isHere, canMove }: Props['move'], texts: MoveTexts): string {
  // Empty at the top level, where no folder is open. The conditions below use that to tell the two
  // situations apart.
  const where = titleTrim(path.at(-1)?.title);
  if (where && isHere) return texts.currentlyIn(where);
  // Comes after the check for `isHere`, so the folder that already holds the item is not announced
  // as a destination.
  if (where && canMove) return texts.willBeMovedTo(where);
  if (isHere) return texts.notInFolder;
  // With the item in B within A and the top level open, this says that it is in "A/B". An empty
  // `currentPath` leaves the line blank.
  return currentPath.length > 0 ? texts.currentlyIn(titlesOf(currentPath)) : ''; // unknown yet
}

/** Puts something into a folder or an album, or out of it. */
export function MovePure({ texts, icon, groupName, itself, move, closeMoveModal }: Props) {
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const online = useAppSelector(state => state.network.online);
  const { path, folders, isHere, canMove } = move;
  const line = { borderColor: colors.borderColor };
  // The way back names the folder one level up: with A/B open it reads "A", and with just A open
  // it reads the title of the top level.
  const back = path.length > 1 ? titleTrim(path.at(-2)?.title) : texts.top;
  const emptyText = isHere ? texts.currentlyInAlbum : texts.moveHere;
  // At the top level an empty view takes the place of the way back, since the header spreads its
  // two children and "cancel" would otherwise slide to the start. An empty list checks loading
  // first, then failure, and only then says that nothing is there. Moving needs a permitted
  // destination and a connection, and the button stays disabled while a move is under way, so a
  // second press can't send it twice.
  return (
    <>
      <View style={[styles.header, line]}>
        {path.length > 0 ? (
          <AppTouchableOpacity hitSlop={12} onPress={move.goBack} style={styles.back}>
            <Icon fontIconName="angle-left" weight={400} size={22} tintColor={colors.linkColor} />
            <Text numberOfLines={1} style={[global.text, styles.backLabel, { color: colors.linkColor }]}>
              {back}
            </Text>
          </AppTouchableOpacity>
        ) : (
          <View />
        )}
        <AppTouchableOpacity hitSlop={12} onPress={closeMoveModal}>
          <Text style={[global.text, { color: colors.linkColor }]}>{texts.cancel}</Text>
        </AppTouchableOpacity>
      </View>
      <View style={[styles.status, line]}>
        <Text numberOfLines={2} style={[global.documentMeta, styles.centred]}>
          {statusOf(move, texts)}
        </Text>
      </View>
      <View style={styles.titles}>
        {groupName ? <Text style={global.documentMeta}>{titleTrim(groupName)}</Text> : null}
        <Text role="heading" style={global.folderTitle}>
          {titleTrim(path.at(-1)?.title) || texts.top}
        </Text>
      </View>
      <FlatList
        data={folders}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <AppTouchableOpacity
            onPress={() => move.open(item.id)}
            style={[styles.row, line, item.id === itself && styles.itself]}
          >
            <Icon fontIconName={icon} weight={400} size={24} tintColor={colors.textIconColor} />
            <Text numberOfLines={1} style={[global.text, styles.name]}>
              {titleTrim(item.title)}
            </Text>
            <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
          </AppTouchableOpacity>
        )}
        ListEmptyComponent={
          move.isLoading ? (
            <ActivityIndicator size="small" style={styles.empty} />
          ) : move.retry ? (
            <ListFailure t={t} onRetry={move.retry} />
          ) : (
            <Text style={[global.documentMeta, styles.centred, styles.empty]}>
              {path.length === 0 ? texts.noFolders : emptyText}
            </Text>
          )
        }
        style={styles.list}
      />
      <View style={[buttonRow.row, styles.footer, line, { paddingBottom: Math.max(bottom, GUTTER) }]}>
        {move.createFolder ? (
          <AppButton
            isSecondary
            global={global}
            label={texts.create}
            onPress={() => void move.createFolder?.()}
            style={buttonRow.button}
          />
        ) : null}
        <AppButton
          global={global}
          label={texts.move}
          loading={move.isMoving}
          disabled={!canMove || !online || move.isMoving}
          onPress={move.move}
          style={buttonRow.button}
        />
      </View>
    </>
  );
}

/**
 * The list takes the height that is left, which keeps the buttons at the bottom however few
 * folders there are. A long title in the way back shrinks rather than pushing "cancel" out.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  back: { flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1 },
  backLabel: { maxWidth: 300, flexShrink: 1 },
  status: {
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  centred: { textAlign: 'center' },
  titles: { paddingHorizontal: GUTTER, paddingTop: GUTTER, paddingBottom: 4, gap: 2 },
  list: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 56,
    marginHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  itself: { opacity: 0.5 },
  name: { flex: 1 },
  empty: { marginTop: 40, marginHorizontal: GUTTER },
  footer: {
    paddingTop: GUTTER,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
