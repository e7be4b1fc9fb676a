/*
 * Shows a change of a group's members as a centred line among the messages. The wording comes from
 * noticeParts, and Line sets its strong parts in another font. When more people are concerned than
 * the line is meant to name, it becomes a button that opens a sheet with the whole list.
 */
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { RecipientRecord } from '@/records/messages';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import type { MessageViewModel } from '../data/messageViewModel';
import { type NoticePart, noticeParts } from './notice';
import { PeopleSheet } from './PeopleSheet';

interface Props {
  message: MessageViewModel;
  openProfile: ProfileOpener;
}

/**
 * The limit is inclusive: 2 people give plain text, 3 a line that can be pressed.
 */
const fewPeople = 2; // their names all stand in the line

function Line({ parts }: { parts: readonly NoticePart[] }) {
  const { global } = useTheme();
  // Flattened so that font family and weight can be taken alone; size and colour of a strong part
  // are inherited from the Text around it.
  const { fontFamily, fontWeight } = StyleSheet.flatten(global.textAltMedium);
  return (
    <Text style={[global.messageExcerpt, styles.line]}>
      {parts.map(({ text, isStrong }, index) => (
        <Text key={index} style={isStrong && { fontFamily, fontWeight }}>
          {text}
        </Text>
      ))}
    </Text>
  );
}

/** Says who joined a group's conversation, or left it. */
export const ThreadItemNotice = memo(function ThreadItemNotice({ message, openProfile }: Props) {
  const [isOpen, setOpen] = useState(false);
  // Read-only here: for the sheet each person is copied with a trimmed name, which leaves the
  // message's own records as they were.
  const people: readonly RecipientRecord[] = message.newOrExGroupMembers;
  const line = <Line parts={noticeParts(message)} />;
  if (people.length <= fewPeople) return <View style={styles.notice}>{line}</View>;
  return (
    <>
      <AppTouchableOpacity role="button" hitSlop={12} onPress={() => setOpen(true)} style={styles.notice}>
        {line}
      </AppTouchableOpacity>
      {isOpen ? (
        <PeopleSheet
          title={t('messages:groupMembersPopupHeaderTitle')}
          people={people.map(person => ({ ...person, name: titleTrim(person.name) }))}
          openProfile={openProfile}
          onClosed={() => setOpen(false)}
        />
      ) : null}
    </>
  );
});

const styles = StyleSheet.create({
  notice: { alignItems: 'center', paddingVertical: 3 },
  line: { textAlign: 'center' },
});
