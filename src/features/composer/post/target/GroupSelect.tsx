/*
 * Shows the chosen group as a chip, or an invitation to choose one, and opens the picker when
 * pressed. The choice is kept in local state; `choose` is the one way to change it, for the picker
 * and the chip's cancel button alike, and tells the caller each time.
 */
import { useEffect, useRef, useState } from 'react';

import type { GroupRecord } from '@/api/records/groups';
import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Label } from '@/ui/filters/Label';
import { Icon } from '@/ui/icons/Icon';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { GroupPickerModal } from './GroupPickerModal';
import { SimpleGroupItem } from './SimpleGroupItem';

interface Props {
  onGroupSelected?(group?: GroupRecord): void;
  initialGroup?: GroupRecord | null; // stays
  visible?: boolean; // opens and closes the choice from outside
  disabled?: boolean;
}

/** The chip of the group that something goes to. */
export function GroupSelect({ onGroupSelected, initialGroup = null, visible, disabled }: Props) {
  const { colors } = useTheme();
  // `initialGroup` counts at the first render only; a later change of the prop doesn't replace the
  // group shown.
  const [group, setGroup] = useState(initialGroup);
  const picker = useRef<SheetHandle>(null);
  // Strict comparisons, because undefined means that the caller leaves opening and closing to the
  // chip.
  useEffect(() => {
    if (visible === true) picker.current?.open();
    if (visible === false) picker.current?.close();
  }, [visible]);
  // Null clears the choice: the state keeps the null, while the caller gets undefined.
  const choose = (next: GroupRecord | null) => {
    setGroup(next);
    picker.current?.close();
    onGroupSelected?.(next ?? undefined);
  };
  // The cancel button is left out when an initial group was given, so the chip can't be emptied
  // then.
  return (
    <>
      <FilterLink disabled={disabled} aria-haspopup="dialog" onPress={() => picker.current?.open()}>
        {group ? (
          <SimpleGroupItem
            group={group}
            avatarSize={22}
            color={colors.textColor}
            onCancelPress={initialGroup ? undefined : () => choose(null)}
          />
        ) : (
          <>
            <Icon fontIconName="users" weight={400} size={20} tintColor={colors.textIconColor} />
            <Label>{t('group:selectGroup')}</Label>
          </>
        )}
      </FilterLink>
      <GroupPickerModal
        ref={picker}
        selectedGroup={group}
        onGroupSelected={choose}
        onRequestClose={() => picker.current?.close()}
      />
    </>
  );
}
