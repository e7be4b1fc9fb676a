/*
 * Puts the list of a course's groups on a modal card, with a heading and a close button above it.
 * Portal carries the card out of the place where it is rendered to the host named by groupsHost,
 * so it isn't bound to the layout of the tab. The card holds no state: the groups, the loading
 * flag and the modal state come from the parent, and closing, paging and a press on a group go
 * back to it.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppList } from '@/ui/lists/AppList';
import { CardModalWrapper } from '@/ui/modals/CardModalWrapper';
import { Portal } from '@/ui/Portal';

import { ConnectedGroup } from './ConnectedGroup';

interface Props {
  groups: readonly GroupRecord[];
  loading: boolean;
  modalState: string;
  close(): void;
  /**
   * Called when the end of the list comes near. Nothing here checks whether a page is already
   * loading or whether any is left, so the caller has to drop such calls.
   */
  loadMore(): void;
  onClick(group: GroupRecord): void;
}

/**
 * Exported because the host has to carry the very same name as the portal.
 */
export const groupsHost = 'course-groups';
/**
 * Kept outside the component, so the button gets the same object on each render.
 */
const times = { fontIconName: 'times', weight: 400 };

/** All groups of the course, on a card over the whole screen. */
export function GroupsCard({ groups, loading, modalState, close, loadMore, onClick }: Props) {
  const { global, colors } = useTheme();
  return (
    <Portal hostName={groupsHost}>
      <CardModalWrapper modalState={modalState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <View style={[styles.header, { backgroundColor: colors.bodyBg }]}>
          <Text role="heading" style={[global.title, styles.title]}>
            {t('common:connectedGroup')}
          </Text>
          <IconButton
            icon={times}
            size={20}
            tintColor={colors.secondaryButtonColor}
            accessibilityLabel={t('common:close')}
            pressHandler={close}
            hitSlop={8}
            touchableStyle={[styles.close, { backgroundColor: colors.secondaryButtonBg }]}
          />
        </View>
        <AppList
          data={groups}
          global={global}
          emptyText={{}}
          initialNumToRender={10}
          loading={loading}
          renderItem={({ item }) => <ConnectedGroup group={item} onClick={onClick} />}
          onEndReachedThreshold={0.6}
          onEndReached={loadMore}
          contentContainerStyle={styles.list}
        />
      </CardModalWrapper>
    </Portal>
  );
}

/**
 * The button is 32 wide and hitSlop adds 8 on each side, so it answers to touches over 48. The
 * title may shrink, which makes a long one wrap instead of pushing the button out.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: GUTTER,
  },
  title: { fontWeight: FontWeights.semiBold, flexShrink: 1 },
  close: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  list: { paddingTop: GUTTER },
});
