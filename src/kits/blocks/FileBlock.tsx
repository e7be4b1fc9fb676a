/*
 * Shows a file as a row: its name, which leads to the page at the block's address, an optional
 * button that opens the file, and a ring while there is progress to show. Both presses use the
 * same `file_url`, but the name goes through navigation and the button through `open` of
 * `useDocument`, whose `progress` drives the ring. Links inside the name are turned into spans,
 * which then get the look of links through `tagsStyles`.
 */
import { StyleSheet, View } from 'react-native';

import { documentFilename } from '@/common/files';
import { fromPhp } from '@/common/records';
import { stripHTMLTags } from '@/common/text';
import { useDocument } from '@/content/files/useDocument';
import { openPageScreen } from '@/navigation/links/openLink';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ProgressRing } from '@/ui/ProgressRing';

import { BlockHtml } from './BlockHtml';
import { dataOf } from './data/dataOf';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/** The name is one link as a whole: one within it would be a second stop for readers. */
const asPlainText = (html: string) => html.replace(/<(\/?)a\b/gi, '<$1span');

/** A file of the site: its page, and the button that opens the file itself. */
export const FileBlock = perBlock(function FileBlock(props: BlockComponentProps) {
  const { block, global, colors, fontFamilyStyle, navigation, t, wrapStyle } = props;
  const { file_url: url = '', show_button: hasButton, button_text } = dataOf(block);
  // The colour comes from the style of the block around this one, and is used below for the name
  // when it is a string.
  const { color } = fromPhp(fromPhp(block.style).parent_style);
  // An undefined `progress` hides the ring, while 0 shows an empty one. It counts in percent and
  // the ring in parts of one: 40 is passed on as 0.4.
  const { progress, open } = useDocument();
  // Content of another type gives an empty name, so the string helpers below have something to
  // work on.
  const name = typeof block.content === 'string' ? block.content : '';
  // With `||` an empty button text gets the translated word too, not just a missing one.
  const label = button_text || t('common:download');
  const text = [global.content, fontFamilyStyle];
  return (
    <View style={[styles.box, wrapStyle]}>
      <View style={styles.row}>
        <AppTouchableOpacity
          role="link"
          accessibilityLabel={stripHTMLTags(name)}
          onPress={() => openPageScreen(navigation, url)}
          style={styles.name}
        >
          <BlockHtml
            {...props}
            html={asPlainText(name)}
            baseStyle={[text, typeof color === 'string' && { color }]}
            tagsStyles={{ span: global.linkContent }}
          />
        </AppTouchableOpacity>
        {hasButton ? (
          <AppTouchableOpacity
            accessibilityLabel={`${stripHTMLTags(label)} ${stripHTMLTags(name)}`}
            onPress={() => open(url, documentFilename(url))}
            style={[styles.button, { backgroundColor: colors.defaultBlockButtonBackgroundColor }]}
          >
            <BlockHtml {...props} html={label} baseStyle={[text, { color: colors.whiteColor }]} />
          </AppTouchableOpacity>
        ) : null}
        {progress === undefined ? null : (
          <ProgressRing
            size={25}
            thickness={2}
            progress={progress / 100}
            color={colors.highlightColor}
            unfilledColor={colors.blackColor}
            style={styles.ring}
          />
        )}
      </View>
    </View>
  );
});

/**
 * The row wraps, so a long name can push the button to a line below. Name and button are at least
 * 44 points high, to be easy to hit.
 */
const styles = StyleSheet.create({
  box: { paddingHorizontal: 15 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', rowGap: 8 },
  name: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    marginStart: 16,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 24,
  },
  ring: { marginStart: 5 },
});
