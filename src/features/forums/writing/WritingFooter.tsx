/*
 * Lays out the bar of composer options, an optional row of tags and an optional notification
 * switch, followed by the children. The parent owns the tags and the subscription; kept here are
 * only the focus of the tag field and the tags of the first render. When useLittleRoom reports
 * little room, focus decides what stays: the tag row while its field has focus, the options bar
 * otherwise. What has to give way is hidden by style and stays mounted.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ExternalCodeSetup } from '@/hooks/registry';
import { KeyboardOptionsBar } from '@/kits/composer/pickers/KeyboardOptionsBar';
import type { ComposerOptionsProps } from '@/kits/composer/types';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppSwitch } from '@/ui/AppSwitch';
import { useLittleRoom } from '@/ui/sharedHooks/useLittleRoom';

import { TagInput } from './TagInput';
import { readTags, writeTags } from './tags';

interface Props {
  options: ComposerOptionsProps;
  isTextFocused: boolean;
  /**
   * One text joined by commas, which readTags splits for the input and writeTags joins again.
   */
  tags: string;
  setTags(tags: string): void;
  subscribe: boolean;
  setSubscribe(subscribe: boolean): void;
  notifyLabel: string;
  hidden: Pick<
    ExternalCodeSetup['addTopicScreenHooksApi' | 'newReplyScreenHooksApi'],
    'areTagsHidden' | 'isNotifyViaEmailHidden'
  >;
  hookApi?: 'newReplyScreenHooksApi'; // whose customer may draw the buttons
  children?: ReactNode; // below the buttons
}

/** Below what is written: attachments, tags, and whether the member hears of answers. */
export function WritingFooter(props: Props) {
  const { options, isTextFocused, tags, setTags, subscribe, setSubscribe, notifyLabel, hidden } = props;
  const { global, colors } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  // Both have to agree: the setting turns tags on, and areTagsHidden can still take them away.
  const hasTags = Boolean(settings[Settings.ENABLE_TOPIC_TAGS]) && !hidden.areTagsHidden;
  const [isTagFocused, setTagFocused] = useState(false);
  // Keeps the value of the first render however often the prop changes, since noteTags measures
  // against it. Another post therefore needs a new mount.
  const [firstTags] = useState(tags);
  const noteTags = (next: readonly string[]) => {
    const written = writeTags(next);
    // Both sides are compared in the form writeTags gives, so blanks don't count. With 'a, b' at
    // first, adding c passes on 'a,b,c'; removing it gives 'a,b', which matches, and the parent
    // gets back 'a, b' exactly as it was.
    setTags(written === writeTags(readTags(firstTags)) ? firstTags : written); // typed and taken back: no change
  };
  const isShort = useLittleRoom();
  // With enough room this is false, which style arrays ignore, so every part shows. When room is
  // short, the notification row and the children are hidden whichever field has focus.
  const rest = isShort && styles.hidden;
  const line = { borderColor: colors.borderColor };
  return (
    <>
      <View style={[styles.bar, line, isTagFocused && rest]}>
        <KeyboardOptionsBar
          {...options}
          t={t}
          global={global}
          colors={colors}
          pollEnabled={false}
          hookApi={props.hookApi}
          richTextEnabled={Boolean(settings[Settings.ENABLE_RICH_TEXT_FORUMS])}
          isRichTextToolbarEnabled={isTextFocused}
        />
      </View>
      {hasTags ? (
        <View style={[styles.row, line, !isTagFocused && rest]}>
          <TagInput value={readTags(tags)} onChange={noteTags} onFocusChange={setTagFocused} />
        </View>
      ) : null}
      <View style={rest}>
        {hidden.isNotifyViaEmailHidden ? null : (
          <Pressable
            accessible={false} // readers and keyboards stop at the switch
            tabIndex={-1}
            onPress={() => setSubscribe(!subscribe)}
            style={[styles.row, styles.notify, line]}
          >
            <Text aria-hidden style={[global.text, styles.label]}>
              {notifyLabel}
            </Text>
            <AppSwitch
              colors={colors}
              accessibilityLabel={notifyLabel}
              value={subscribe}
              onValueChange={setSubscribe}
            />
          </Pressable>
        )}
        {props.children}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: StyleSheet.hairlineWidth },
  row: { borderTopWidth: StyleSheet.hairlineWidth, paddingHorizontal: GUTTER },
  notify: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  label: { flex: 1 },
  hidden: { display: 'none' }, // a field that is taken away would lose the keyboard
});
