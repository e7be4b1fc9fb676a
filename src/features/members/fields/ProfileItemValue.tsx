/*
 * Draws one stored profile answer in the way its field type asks for. The value record is taken
 * apart into its raw, rendered and unserialized forms, and a switch picks which form is shown:
 * plain text, a tappable link, or HTML. Web addresses go to the deep link handler from the caller,
 * while phone numbers and mail addresses are opened through the platform's links. Some types draw
 * nothing when their answer is missing.
 */
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

import { asWritten, storedText } from '@/common/storedText';
import { isEmailValid } from '@/common/text';
import { listText } from '@/config/languages/wording';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { blockquoteTagRenderer } from '@/content/html/renderers/blockquoteTagRenderer';
import type { Linking } from '@/navigation/links/useLinking';
import { links } from '@/platform/links';
import { layoutSide, ownSide } from '@/platform/texts';
import type { ProfileFieldRecord, ProfileValueRecord } from '@/records/profile';

export interface ValueProps {
  type: ProfileFieldRecord['type'];
  data?: { value?: ProfileValueRecord };
  options?: ProfileFieldRecord['options'];
  global: GlobalStyles;
  attemptDeepLink: Linking['attemptDeepLink'];
  formatDateFunc?(date: string): string;
  ProfileItemValue?: ComponentType<ValueProps>; // the app's own, for a customer's component to fall back on
}

/**
 * Short answers lose the paragraph margins so that they sit on one line with their surroundings;
 * long ones keep 8 between paragraphs.
 */
const flat = { p: { marginTop: 0, marginBottom: 0 } };
const paragraphs = { p: { marginTop: 0, marginBottom: 8 } };

interface LinkProps {
  text: string;
  style: StyleProp<TextStyle>;
  onPress(): void;
}
/**
 * The address style comes last in the list, so its left-to-right direction wins over whatever the
 * caller's style says.
 */
const Link = ({ text, style, onPress }: LinkProps) => (
  <Text role="link" suppressHighlighting style={[style, styles.address]} onPress={onPress}>
    {text}
  </Text>
);

/** Another app takes these: the phone, the mail. A phone without one has nothing to open. */
const openWith = (scheme: 'tel' | 'mailto', target: string) =>
  void links.open(`${scheme}:${target}`).catch(() => undefined);

/**
 * isLong changes the base style, the tag styles and the renderers together; only a long text gets
 * coloured links and drawn blockquotes.
 */
function Html({
  html,
  global,
  attemptDeepLink,
  isLong,
}: Pick<ValueProps, 'global' | 'attemptDeepLink'> & { html: string; isLong?: boolean }) {
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      baseStyle={
        isLong
          ? [global.content, global.xProfileItemTextArea, ownSide]
          : [layoutSide, global.xProfileItemValue]
      }
      tagsStyles={isLong ? { ...paragraphs, a: global.link } : flat}
      renderers={isLong ? { blockquote: blockquoteTagRenderer } : undefined}
      renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
    />
  );
}

/** What a member has answered, drawn by the kind of the question. */
export function ProfileItemValue({ type, data, options, global, attemptDeepLink }: ValueProps) {
  // The empty object stands in for a field without data, so all three forms are then undefined
  // instead of the destructuring throwing.
  const { raw, rendered, unserialized } = data?.value ?? {};
  // Two forms are kept apart: stored is what option values are compared with, text is what is
  // displayed or opened.
  const stored = storedText(raw);
  const text = asWritten(stored);
  const html = { global, attemptDeepLink };
  switch (type) {
    case 'checkbox':
    case 'radio':
    case 'multiselectbox':
      // Several choices arrive as an array, and each is converted before listText puts them
      // together. Anything that is not an array falls back to the raw text.
      return (
        <Text style={global.xProfileItemValue}>
          {Array.isArray(unserialized) ? listText(unserialized.map(asWritten)) : text}
        </Text>
      );
    // The raw answer decides whether there is a line at all, the rendered one what it says.
    case 'datebox':
      return text ? <Html {...html} html={rendered ?? ''} /> : null;
    // An empty string still draws an empty block here; only a raw value that is not a string gives
    // nothing.
    case 'textarea':
      return typeof raw === 'string' ? <Html {...html} html={rendered ?? ''} isLong /> : null;
    case 'url':
      return (
        <Link
          text={text}
          style={global.xProfileItemLink}
          onPress={() => void attemptDeepLink()(null, text)}
        />
      );
    case 'telephone':
      return <Link text={text} style={global.xProfileItemLink} onPress={() => openWith('tel', text)} />;
    // The answer holds an option's value, the screen shows its name: with { value: 'f', name:
    // 'Female' }, a stored 'f' is drawn as "Female". Missing options or a value that matches none
    // draw nothing.
    case 'gender': {
      const choices = Array.isArray(options) ? options : [];
      const chosen = choices.find(({ value }) => value === stored);
      return chosen ? <Text style={global.xProfileItemValue}>{asWritten(chosen.name)}</Text> : null;
    }
    default:
      // Only a textbox can become a mail link. The rest use || and not ??, so an empty rendered
      // string also falls back to the stored answer.
      return type === 'textbox' && isEmailValid(text.trim()) ? (
        <Link text={text} style={global.xProfileItemLink} onPress={() => openWith('mailto', text)} />
      ) : (
        <Html {...html} html={rendered || stored} />
      );
  }
}

const styles = StyleSheet.create({
  // Numbers and addresses keep their order among Arabic texts, too: "+49 30 1234".
  address: { writingDirection: 'ltr', ...layoutSide },
});
