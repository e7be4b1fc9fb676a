/*
 * Shows a sheet in which a topic name is found by typing and handed to the caller as plain text.
 * The names come from the topic list in the store, narrowed on each render by the search term held
 * here. Where the caller allows it, the typed term itself can be taken as a new name. Both ways
 * end in the same step, which reports the name and then asks to be closed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getTopicsListState } from '@/kits/posts/topics/activityTopics';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { Field } from '@/ui/inputs/Field';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import { ChoiceRow } from './ChoiceRow';

interface Props {
  visible: boolean;
  mayInvent: boolean; // also names that the site doesn't have
  onPick(name: string): void;
  onClose(): void;
}

/** Names of the site's own topics, to be found by typing. */
export function NamePicker({ visible, mayInvent, onPick, onClose }: Props) {
  const { global, colors } = useTheme();
  const [searchTerm, setSearchTerm] = useState('');
  // Nothing is requested here: as long as the store holds no topics, the sheet has no names to
  // list.
  const topics = useAppSelector(state => getTopicsListState(state).data);
  // Names are trimmed before they are compared, so the search runs over the very text that the
  // rows show. Case doesn't count: "NEW" finds "Company news". An empty term is part of every name
  // and keeps them all.
  const names = topics
    .map(({ name }) => titleTrim(name))
    .filter(name => name.toLowerCase().includes(searchTerm.toLowerCase()));
  // The caller gets the name first and the request to close second. A typed term is passed on
  // exactly as it was entered.
  const pick = (name: string) => {
    onPick(name);
    onClose();
  };
  return (
    <ChoiceSheet
      visible={visible}
      onHide={onClose}
      bar={
        <View>
          <BottomSheetHeader title={t('group:manageTopicsSearch')} global={global} onClose={onClose} />
          <Field
            autoFocus
            autoCapitalize="none"
            autoCorrect={false}
            value={searchTerm}
            onChangeText={setSearchTerm}
            aria-label={t('group:manageTopicsSearch')}
            placeholder={t('common:searchPlaceholder')}
            style={styles.search}
          />
          <Text style={[global.itemMeta, styles.note]}>{t('group:manageTopicsGlobalTopics')}</Text>
        </View>
      }
    >
      <View style={styles.rows}>
        {names.map(name => (
          <ChoiceRow key={name} label={name} onPress={() => pick(name)} />
        ))}
        {searchTerm && mayInvent ? (
          <AppTouchableOpacity onPress={() => pick(searchTerm)} style={styles.add}>
            <Icon fontIconName="plus" weight={400} size={20} tintColor={colors.primaryColor} />
            <Text style={global.linkRegular}>{t('group:manageTopicsCreateNewTopic', { searchTerm })}</Text>
          </AppTouchableOpacity>
        ) : null}
      </View>
    </ChoiceSheet>
  );
}

const styles = StyleSheet.create({
  search: { marginHorizontal: GUTTER, marginTop: 12 },
  note: { marginHorizontal: GUTTER, marginVertical: 10 },
  rows: { paddingHorizontal: GUTTER },
  add: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52 },
});
