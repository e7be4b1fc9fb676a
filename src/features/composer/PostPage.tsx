import type { ReactNode, RefObject } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { RichTextEditor } from '@/kits/composer/editor/RichTextEditor';
import type { EditorHandle } from '@/kits/composer/editor/types';
import { AttachmentStrip } from '@/kits/composer/frame/AttachmentStrip';
import { focusText } from '@/kits/composer/frame/textHandle';
import type { ComposerPageProps } from '@/kits/composer/types';
import { readLongDate } from '@/kits/posts/posting/longDate';
import { device } from '@/platform/device';
import { isFieldInUse } from '@/platform/keyboard/focusedField';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableWithoutFeedback } from '@/ui/buttons/AppTouchableWithoutFeedback';
import { Icon } from '@/ui/icons/Icon';
import { Field } from '@/ui/inputs/Field';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { FeaturedImagePicker } from './FeaturedImagePicker';
import { PostProfileComponent } from './PostProfileComponent';
import type { PostDraft } from './usePostDraft';

interface Props {
  composer: ComposerPageProps;
  draft: PostDraft;
  html: string;
  placeholder: string;
  autoFocus: boolean;
  isSending: boolean; // what is written now would reach nobody
  isTitled: boolean;
  isTitleRequired: boolean;
  mayFeatureImage: boolean;
  renderProfileOptions(): ReactNode;
}

function TopicWarning() {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.warning, { backgroundColor: shadeColor(colors.warningColor, 0.2) }]}>
      <Icon fontIconName="info" weight={400} size={20} tintColor={colors.warningColor} />
      <Text style={[global.textSmall, { color: colors.warningColor }]}>
        {t('activities:topicRequiredMessage')}
      </Text>
    </View>
  );
}

function ScheduleLine({ schedule }: { schedule: string }) {
  const { global, colors } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const moment = readLongDate(schedule, language);
  if (!moment) return null;
  const date = formatDate(language, false, `ll [${t('common:at').toLowerCase()}] LT`, true, true)(moment);
  return (
    <View style={styles.line}>
      <Icon fontIconName="clock" weight={400} size={18} tintColor={colors.textIconColor} />
      <Text style={global.textMeta}>
        {t('schedulePost:posting')} {date}
      </Text>
    </View>
  );
}

function TitleField({
  title,
  setTitle,
  isRequired,
  isLocked,
}: {
  title: string;
  setTitle(text: string): void;
  isRequired: boolean;
  isLocked: boolean;
}) {
  const { baseFontStyle, colors } = useTheme();
  const placeholder = isRequired
    ? `${t('activities:postTitle')} (${t('common:required')})`
    : t('activities:postTitleOptional');
  return (
    <Field
      isPlain
      maxLength={80}
      readOnly={isLocked}
      value={title}
      onChangeText={setTitle}
      placeholder={placeholder}
      placeholderTextColor={colors.placeholderColor}
      style={[baseFontStyle(20), styles.title, { color: colors.textColor }]}
    />
  );
}

const below = 5 * GUTTER; // free below the last line
const touchDelay = 1000; // ms: a press on one of the controls comes first

/** What is written, from the author down to the link's preview. */
export function PostPage(props: Props) {
  const { composer, draft, html, placeholder, autoFocus, isSending, isTitleRequired, mayFeatureImage } =
    props;
  const { textInputRef, pollId, mentionsHeight } = composer;
  const { colors } = useTheme();
  const { keyboardShown } = useKeyboard();

  const focus = () => {
    if (!isFieldInUse()) void focusText(textInputRef.current); // by now the member may write the title
  };
  const touch = () => {
    if (!keyboardShown && !pollId) setTimeout(focus, touchDelay);
  };
  return (
    <>
      {draft.isTopicMissing ? <TopicWarning /> : null}
      <KeyboardAwareScrollView
        extraScrollHeight={mentionsHeight}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: below + mentionsHeight }]}
      >
        <AppTouchableWithoutFeedback accessible={false} onPress={touch} style={styles.whole}>
          <PostProfileComponent renderProfileOptions={props.renderProfileOptions} />
          {draft.schedule ? <ScheduleLine schedule={draft.schedule} /> : null}
          {mayFeatureImage ? <FeaturedImagePicker group_id={draft.group?.id} /> : null}
          {props.isTitled ? (
            <TitleField
              title={draft.title}
              setTitle={draft.setTitle}
              isRequired={isTitleRequired}
              isLocked={isSending}
            />
          ) : null}
          <RichTextEditor
            ref={textInputRef as RefObject<EditorHandle | null>}
            initialHtml={html}
            placeholder={placeholder}
            autoFocus={autoFocus}
            editable={!isSending}
            minHeight={60}
            style={props.isTitled ? undefined : styles.text}
            theme={{ background: colors.bodyFrontBg }}
            onFocus={device.os === 'ios' ? composer.onInputFocus : undefined}
          />
          {composer.defaultPollRenderer()}
          <AttachmentStrip composer={composer} contentContainerStyle={styles.strip} style={styles.fixed} />
          {composer.defaultPreviewRenderer()}
        </AppTouchableWithoutFeedback>
      </KeyboardAwareScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  warning: {
    maxHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 12 },
  content: { flexGrow: 1 },
  whole: { flexGrow: 1, padding: GUTTER, cursor: 'auto' },
  text: { marginTop: 12 },
  title: { marginTop: 12, minHeight: 44 },
  strip: { paddingEnd: GUTTER },
  fixed: { flexGrow: 0, marginTop: 8 },
});
