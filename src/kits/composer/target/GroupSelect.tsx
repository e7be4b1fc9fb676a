/*
 * Shows the chosen group, or an invitation to choose one, as a chip that opens GroupPickerModal.
 * The choice isn't stored here: it comes in as group and changes go out through onGroupSelected.
 * The sheet is opened and closed through a ref, either by the chip or by the visible prop.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowWidth } from '@/config/theme/windowSize';
import type { GroupRecord } from '@/records/groups';
import { useTheme } from '@/store/useTheme';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Label } from '@/ui/filters/Label';
import { Icon } from '@/ui/icons/Icon';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { GroupPickerModal } from './GroupPickerModal';
import { SimpleGroupItem } from './SimpleGroupItem';

interface Props {
  /**
   * Called without a group when the member removes the choice.
   */
  onGroupSelected?(group?: GroupRecord): void;
  group: GroupRecord | null; // the form's own choice
  isFixed?: boolean; // the form was opened for it
  visible?: boolean; // opens and closes the choice from outside
  onHide?(): void; // it has closed
  disabled?: boolean;
}

/** The chip of the group that something goes to. */
export function GroupSelect({ onGroupSelected, group, isFixed, visible, onHide, disabled }: Props) {
  const { colors } = useTheme();
  const maxWidth = useWindowWidth() * 0.6;
  const picker = useRef<SheetHandle>(null);
  // Undefined leaves the sheet to the chip. Only a change of visible acts: after the member closes
  // the sheet, the owner has to set it to false, on onHide for instance, before true can open it
  // again.
  useEffect(() => {
    if (visible === true) picker.current?.open();
    if (visible === false) picker.current?.close();
  }, [visible]);
  // Both a tapped row and the remove button come through here, the latter with null. A refreshed
  // record goes round it straight to onGroupSelected, because it must not close the sheet while
  // the member is still looking.
  const choose = (next: GroupRecord | null) => {
    picker.current?.close();
    onGroupSelected?.(next ?? undefined);
  };
  return (
    <>
      <FilterLink
        disabled={disabled}
        aria-haspopup="dialog"
        onPress={() => picker.current?.open()}
        style={[styles.chip, { maxWidth }]}
      >
        {group ? (
          <SimpleGroupItem
            group={group}
            avatarSize={22}
            color={colors.textColor}
            onCancelPress={isFixed ? undefined : () => choose(null)}
          />
        ) : (
          <>
            <Icon
              fontIconName="users"
              weight={400}
              size={20}
              tintColor={colors.textIconColor}
              styles={styles.icon}
            />
            <Label>{t('group:selectGroup')}</Label>
          </>
        )}
      </FilterLink>
      <GroupPickerModal
        ref={picker}
        selectedGroup={group}
        onGroupSelected={choose}
        onGroupRefreshed={fresh => onGroupSelected?.(fresh)}
        onRequestClose={() => picker.current?.close()}
        onHide={onHide}
      />
    </>
  );
}

const styles = StyleSheet.create({
  chip: { paddingEnd: 12 },
  icon: { marginEnd: 5 },
});
