import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { FormFieldRecord } from '@/records/common';
import { useTheme } from '@/store/useTheme';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { AppRadios } from '@/ui/inputs/AppRadios';
import { fieldBox } from '@/ui/inputs/Field';

import { choicesOf, optionsOf } from './settingsAnswers';

interface Props {
  field: FormFieldRecord;
  answer(value: FormFieldRecord['value']): void;
}

/** One field of a group's settings; kinds that the app doesn't know are sent back as they came. */
export function SettingsField({ field, answer }: Props) {
  const theme = useTheme();
  const { global, colors, calcFontSize } = theme;
  const { type, label = '', value, description } = field;
  const help = description ? <Text style={global.itemAltDesc}>{description}</Text> : null;
  if (type === 'heading') return <Text style={global.itemTitle}>{label}</Text>;
  if (type === 'checkbox')
    return (
      <AppCheckbox
        label={label}
        description={description}
        descriptionPosition="bottom"
        isChecked={value === true}
        tintColor={colors.primaryColor}
        onPress={() => answer(value !== true)}
      />
    );
  if (type === 'select')
    return (
      <View style={styles.field}>
        {help}
        <Text style={global.itemTitle}>{label}</Text>
        <AppDropDown
          accessibilityLabel={label}
          options={choicesOf(field)}
          value={String(value ?? '')}
          placeholder={t('common:select', { item: label })}
          onChange={(chosen: string) => answer(chosen)}
          dropDownStyle={fieldBox(theme)}
        />
      </View>
    );
  if (type !== 'radio') return null;
  const options = optionsOf(field);
  const chosen = options.findIndex(option => String(option.value) === String(value));
  return (
    <View style={styles.field}>
      {help}
      <AppRadios
        radios={options.map((option, at) => {
          const isStrong = at === chosen || field.name === 'group-status';
          const name = isStrong ? `<b>${option.label}</b>` : option.label;
          return { title: [name, option.description].filter(Boolean).join('<br>'), value: option.value };
        })}
        selected={chosen < 0 ? [] : [chosen]}
        callback={(_selected, pressed) => answer(options[pressed]?.value)}
        textStyle={{ fontSize: calcFontSize(16) }}
        itemStyle={styles.option}
      />
    </View>
  );
}

const styles = StyleSheet.create({ field: { gap: 10 }, option: { paddingVertical: 8 } });
