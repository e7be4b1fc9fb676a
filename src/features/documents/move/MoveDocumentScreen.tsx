import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { DocumentViewModel } from '@/store/viewModels/media';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import type { Folder } from './folderTree';
import { useMove } from './useMove';

interface Props {
  document: DocumentViewModel;
  closeMoveModal(): void;
}

const titlesOf = (path: readonly Folder[]) => path.map(({ title }) => titleTrim(title)).join('/');

/** What a move would do, or where the item lies. */
function statusOf({ path, currentPath, isHere }: ReturnType<typeof useMove>): string {
  const where = titleTrim(path.at(-1)?.title);
  if (where) return t(isHere ? 'documents:currentlyIn' : 'documents:willBeMovedTo', { where });
  return isHere ? t('documents:notInFolder') : `${t('documents:isInFolder')} ‘${titlesOf(currentPath)}’`;
}

export function MoveDocumentScreen({ document, closeMoveModal }: Props) {
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const online = useAppSelector(state => state.network.online);
  const move = useMove(document, closeMoveModal);
  const { path, folders, isHere, canMove } = move;
  const line = { borderColor: colors.borderColor };
  const back = path.length > 1 ? titleTrim(path.at(-2)?.title) : t('documents:documents');
  const emptyText =
    path.length === 0
      ? t('documents:noFolders')
      : t(isHere ? 'documents:currentlyInAlbum' : 'documents:moveHere');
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
          <Text style={[global.text, { color: colors.linkColor }]}>{t('documents:createNewHeaderLeft')}</Text>
        </AppTouchableOpacity>
      </View>
      <View style={[styles.status, line]}>
        <Text numberOfLines={2} style={[global.documentMeta, styles.centred]}>
          {statusOf(move)}
        </Text>
      </View>
      <View style={styles.titles}>
        {document.groupId && document.groupName ? (
          <Text style={global.documentMeta}>{titleTrim(document.groupName)}</Text>
        ) : null}
        <Text role="heading" style={global.folderTitle}>
          {titleTrim(path.at(-1)?.title) || t('documents:documents')}
        </Text>
      </View>
      <FlatList
        data={folders}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <AppTouchableOpacity
            onPress={() => move.open(item.id)}
            style={[
              styles.row,
              line,
              document.type === 'folder' && item.id === String(document.id) && styles.itself,
            ]}
          >
            <Icon fontIconName="folder-alt" weight={400} size={24} tintColor={colors.textIconColor} />
            <Text numberOfLines={1} style={[global.text, styles.name]}>
              {titleTrim(item.title)}
            </Text>
            <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
          </AppTouchableOpacity>
        )}
        ListEmptyComponent={
          move.isLoading ? (
            <ActivityIndicator size="small" style={styles.empty} />
          ) : (
            <Text style={[global.documentMeta, styles.centred, styles.empty]}>{emptyText}</Text>
          )
        }
        style={styles.list}
      />
      <View style={[styles.footer, line, { paddingBottom: Math.max(bottom, GUTTER) }]}>
        <AppButton
          isSecondary
          global={global}
          label={t('documents:createAFolder')}
          onPress={() => void move.createFolder()}
          style={styles.button}
        />
        <AppButton
          global={global}
          label={t('documents:move')}
          loading={move.isMoving}
          disabled={!canMove || !online || move.isMoving}
          onPress={move.move}
          style={styles.button}
        />
      </View>
    </>
  );
}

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
    flexDirection: 'row',
    gap: 12,
    paddingTop: GUTTER,
    paddingHorizontal: GUTTER,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: { flex: 1 },
});
