/*
 * Draws two links, one for a topic's type and one for its status, and a single options modal that
 * serves both. The open state tells which list the modal shows. The choices themselves aren't held
 * here: they come in through props and go out through onChange as an object with one field, so the
 * parent has to merge that field into what it already has.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { capitalizeString, type KeyIn, type TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { FilterLink } from '@/ui/filters/FilterLink';
import { OptionsModal } from '@/ui/filters/OptionsModal';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';

import type { WrittenTopic } from '../forum/newTopicActions';

interface Props {
  type: WrittenTopic['topicType'];
  status?: string;
  onChange(fields: Partial<Pick<WrittenTopic, 'topicType' | 'topicStatus'>>): void;
}

type Names = Readonly<Record<string, KeyIn<'addTopic'>>>;

/**
 * Called during render and not once at module level, so the texts are those that t gives at that
 * moment. Object.entries keeps the order in which the keys are written, which becomes the order of
 * the options.
 */
const optionsOf = (keys: Names) =>
  Object.entries(keys).map(([value, key]) => ({ value, text: t(`addTopic:${key}`) }));

/**
 * The keys are the values that onChange hands out; the right side only names their texts.
 */
const typeKeys: Names = { unstick: 'topicTypeNormal', stick: 'topicTypeSticky' };
const statusKeys: Names = {
  publish: 'topicStatusPublish',
  closed: 'topicStatusClosed',
  spam: 'topicStatusSpam',
  trash: 'topicStatusTrash',
  pending: 'topicStatusPending',
};

function Choice({ icon, text, onPress }: { icon: GlyphName; text: string; onPress(): void }) {
  const { global, colors } = useTheme();
  return (
    <FilterLink onPress={onPress}>
      <Icon fontIconName={icon} weight={400} size={16} tintColor={colors.textIconColor} />
      <Text style={[global.textSmall, styles.text]}>{text}</Text>
    </FilterLink>
  );
}

/** Moderators also choose whether a discussion is pinned, and whether it is open. */
export function TopicModeration({ type, status, onChange }: Props) {
  // While this is null, the title and options below are those of the type, because only 'status'
  // is tested for.
  const [open, setOpen] = useState<'type' | 'status' | null>(null);
  const [types, statuses] = [optionsOf(typeKeys), optionsOf(statusKeys)];
  // A value without an option falls back to the prompt: a status of undefined shows
  // addTopic:selectStatus, while 'spam' shows addTopic:topicStatusSpam.
  const nameOf = (options: typeof types, value: string | undefined, otherwise: TextKey) =>
    capitalizeString(options.find(option => option.value === value)?.text ?? t(otherwise));
  return (
    <View style={styles.row}>
      <Choice icon="list" text={nameOf(types, type, 'addTopic:selectType')} onPress={() => setOpen('type')} />
      <Choice
        icon="activity"
        text={nameOf(statuses, status, 'addTopic:selectStatus')}
        onPress={() => setOpen('status')}
      />
      <OptionsModal
        visible={open !== null}
        title={t(open === 'status' ? 'addTopic:selectStatus' : 'addTopic:selectType')}
        options={open === 'status' ? statuses : types}
        selectedOption={open === 'status' ? status : type}
        onRequestClose={() => setOpen(null)}
        onSelect={({ value }) =>
          onChange(
            open === 'status'
              ? { topicStatus: value }
              : { topicType: value === 'stick' ? 'stick' : 'unstick' },
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  text: { marginHorizontal: 6 },
  row: { flexDirection: 'row', gap: 8, paddingHorizontal: GUTTER, paddingBottom: 10 },
});
