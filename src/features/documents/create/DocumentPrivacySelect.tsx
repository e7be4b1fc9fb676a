/*
 * Shows the current audience as a pressable row with icon and name, and opens a dialog of options
 * when pressed. The choice lives in this component's own state. The parent hears of it through
 * `onSelectPrivacy` after a choice, so the starting value is never reported.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import type { Privacy } from '@/kits/composer/target/ActivityPrivacySelect';
import { usePrivacyName } from '@/kits/posts/components/header/PrivacyOptions';
import type { Audience } from '@/records/common';
import { useTheme } from '@/store/useTheme';
import { ChipArrow } from '@/ui/filters/ActiveSubFilter';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Label } from '@/ui/filters/Label';
import { Icon } from '@/ui/icons/Icon';

import { getPrivacyIcon } from '../privacyIcons';
import { DocumentPrivacyOptions } from '../sheet/DocumentPrivacyOptions';

interface Props {
  first?: Privacy; // of the folder, or chosen before the app ended
  onSelectPrivacy(value: Audience): void;
}

/** Who may see what is added. Left alone, the site decides. */
export function DocumentPrivacySelect({ first, onSelectPrivacy }: Props) {
  const { colors } = useTheme();
  // `first` is read on the first render only, so a later change of the prop doesn't move the
  // selection. Without it the row shows public while the parent has still been told nothing.
  const [selected, setSelected] = useState(first ?? { value: 'public', text: t('documents:public') });
  const selectedName = usePrivacyName(selected);
  const [isChoosing, setChoosing] = useState(false);
  return (
    <View style={styles.place}>
      <FilterLink
        accessibilityLabel={`${withColon(t('activities:audience'))}${selectedName}`}
        aria-haspopup="dialog"
        onPress={() => setChoosing(true)}
      >
        <Icon
          icon={getPrivacyIcon(selected.value)}
          size={20}
          tintColor={colors.textIconColor}
          styles={styles.icon}
        />
        <Label>{selectedName}</Label>
        <ChipArrow />
      </FilterLink>
      <DocumentPrivacyOptions
        visible={isChoosing}
        selectedPrivacy={selected.value}
        onRequestClose={() => setChoosing(false)}
        onPrivacySelect={choice => {
          setChoosing(false);
          // The whole choice is kept here because the name is drawn from it. The parent gets just
          // the value, such as 'public'.
          setSelected(choice);
          onSelectPrivacy(choice.value);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexDirection: 'row' },
  icon: { marginEnd: 5 },
});
