/*
 * Shows a field's audience as an icon button that opens a list of privacy options. The level comes
 * from the form's values, so a choice shows up once the screen has recorded it through
 * handleVisibility; only whether the list is open is kept here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { withColon } from '@/config/languages/wording';
import { getPrivacyIcon } from '@/kits/posts/components/header/privacyIcons';
import { PrivacyOptions } from '@/kits/posts/components/header/PrivacyOptions';
import { IconButton } from '@/ui/buttons/IconButton';

import { fromVisibility } from './editValues';
import type { RowProps } from './types';

/** Shows who sees the field, and lets the member choose. */
export function ProfileItemVisibility({ formItem, values, handleVisibility, colors, t }: RowProps) {
  const [isOpen, setOpen] = useState(false);
  const level = values[formItem.id]?.visibility;
  // Without a level there is nothing to show or choose. This return has to stay below useState, as
  // hooks must run on every render.
  if (!level) return null;
  const close = () => setOpen(false);
  return (
    <>
      <IconButton
        icon={getPrivacyIcon(level) ?? getPrivacyIcon('public')}
        size={20}
        accessibilityLabel={`${withColon(t('activities:audience'))}${formItem.alternate_name || formItem.name}`}
        tintColor={colors.textIconColor}
        pressHandler={() => setOpen(true)}
        touchableStyle={styles.button}
      />
      <PrivacyOptions
        visible={isOpen}
        selectedPrivacy={fromVisibility(level)}
        onPrivacySelect={choice => {
          // Passes on the whole choice. The stored 'adminsonly' is shown as 'onlyme' here, and the
          // screen has to turn it back with toVisibility.
          close();
          handleVisibility(formItem.id)(choice);
        }}
        onRequestClose={close}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
