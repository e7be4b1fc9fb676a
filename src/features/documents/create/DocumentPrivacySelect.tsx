import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { FilterLink } from '@/ui/filters/FilterLink';
import { Icon } from '@/ui/icons/Icon';

import { getPrivacyIcon } from '../privacyIcons';
import { DocumentPrivacyOptions } from '../sheet/DocumentPrivacyOptions';

interface Props {
  onSelectPrivacy(value: string): void;
}

/** Who may see what is added. Left alone, the site decides. */
export function DocumentPrivacySelect({ onSelectPrivacy }: Props) {
  const { global, colors } = useTheme();
  const [selected, setSelected] = useState({ value: 'public', text: t('documents:public') });
  const [isChoosing, setChoosing] = useState(false);
  return (
    <View style={styles.place}>
      <FilterLink
        accessibilityLabel={`${t('activities:audience')}: ${selected.text}`}
        onPress={() => setChoosing(true)}
        style={styles.chip}
      >
        <Icon icon={getPrivacyIcon(selected.value)} size={15} tintColor={colors.textColor} />
        <Text style={global.text}>{selected.text}</Text>
      </FilterLink>
      <DocumentPrivacyOptions
        visible={isChoosing}
        selectedPrivacy={selected.value}
        onRequestClose={() => setChoosing(false)}
        onPrivacySelect={choice => {
          setChoosing(false);
          setSelected(choice);
          onSelectPrivacy(choice.value);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexDirection: 'row', paddingVertical: 16 },
  chip: { gap: 8, paddingEnd: 12 },
});
