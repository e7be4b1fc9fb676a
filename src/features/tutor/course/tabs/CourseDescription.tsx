/*
 * Turns a course's HTML text into native views. The content goes through ReadMore, which hands
 * html on to CustomHTML, and there a class pattern drops some nodes while the renderers draw the
 * rest. The renderers for div, span and img look for class names or a path in the address, and div
 * and span return the usual drawing when they find no mark. Above the text stands a heading that
 * external code can hide or supply.
 */
import { StyleSheet, Text, View } from 'react-native';

import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import type { HtmlNode } from '@/content/html/dom';
import { ReadMore } from '@/content/html/ReadMore';
import type { HtmlRenderer } from '@/content/html/renderer';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { aTagRenderer } from '@/content/html/renderers/links';
import { preTagRenderer } from '@/content/html/renderers/preTagRenderer';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import type { TutorCourseViewModel } from '../../model/courseViewModel';

interface Props {
  courseVM: TutorCourseViewModel;
  showSummary: boolean; // a long text begins shortened
  onLinkPress(event: unknown, url: string): unknown;
}

/**
 * HookComponent is given one set of props for both Custom and Default, so courseVM and
 * shouldRenderBlocks belong to the type although the default title reads only globalStyles.
 */
interface TitleProps {
  globalStyles: GlobalStyles;
  courseVM: TutorCourseViewModel;
  shouldRenderBlocks: boolean;
}

const CourseDescriptionSectionTitle = ({ globalStyles }: TitleProps) => (
  <Text role="heading" style={globalStyles.courseRoundBoxTitleAbove}>
    {t('course:about_course')}
  </Text>
);

const shortLength = 200; // letters

// Texts may hold cards of other courses, drawn by the plugin's own page.
const round = { width: 30, height: 30, borderRadius: 15 };
/**
 * The keys are class names in the HTML. Two cards of 45% leave 10% for the space between them: in
 * a row 360 wide each card takes 162 and 36 stay free, so a third card wraps.
 */
const classesStyles = {
  'tutor-course-list': { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  'tutor-card': { width: '45%' },
  avatar: round,
  'tutor-meta': { flexDirection: 'row', alignItems: 'center' },
} as const;
/**
 * The pattern has no anchors, so it matches anywhere in the class attribute, also when other
 * classes stand beside it. It has no g flag either, so test() keeps no position from one node to
 * the next.
 */
const hidden = /tutor-(course-filter|card-footer|course-ratings|course-bookmark)/;
const glyphs = { 'tutor-icon-user-line': 'user', 'tutor-icon-clock-line': 'clock' } as const;

/**
 * The type is checked first because text nodes have no attribs to read.
 */
const isHidden = (node: HtmlNode) => node.type === 'tag' && hidden.test(node.attribs.class ?? '');

function Span({ element, isInline, children, drawUsual }: Parameters<HtmlRenderer>[0]) {
  const { colors } = useTheme();
  // A class such as "tutor-icon-clock-line big" gives 'clock'. Without a match the empty array
  // leaves glyph undefined, and the span is drawn as usual.
  const [, glyph] = Object.entries(glyphs).find(([name]) => element.attribs.class?.includes(name)) ?? [];
  if (!glyph || isInline) return drawUsual();
  return (
    <View style={styles.marked}>
      <Icon fontIconName={glyph} weight={400} size={14} tintColor={colors.textIconColor} />
      {children}
    </View>
  );
}

const isInitials = (node: HtmlNode) =>
  node.type === 'tag' && Boolean(node.attribs.class?.includes('tutor-avatar-text'));

/** Members without a picture have their initials in a round badge. In a line of text it would be none. */
function Block({ element, children, drawUsual }: Parameters<HtmlRenderer>[0]) {
  const { colors } = useTheme();
  // Only direct children are looked at, so the badge comes from the div right around the initials
  // and not from the divs further out.
  if (!element.children.some(isInitials)) return drawUsual();
  return <View style={[styles.initials, { backgroundColor: colors.primaryButtonBg }]}>{children}</View>;
}

/**
 * An address with /avatars/ gets the small round style, whatever its class. Other pictures are
 * centred, and the image at the top of a card also gets a fixed height.
 */
const Picture: HtmlRenderer = props => {
  const { class: name = '', src = '' } = props.element.attribs;
  const look = src.includes('/avatars/')
    ? styles.face
    : [styles.picture, name.includes('tutor-card-image-top') && styles.cover];
  return imgRenderer(look)(props);
};

/** What a course is about, in the site's own words. */
export function CourseDescription({ courseVM, showSummary, onLinkPress }: Props) {
  const { global, colors, tagsStyles, calcFontSize } = useTheme();
  // CourseInfo sets a margin of GUTTER on both sides of its column, hence two gutters less than
  // the window.
  const contentWidth = useWindowWidth() - 2 * GUTTER;
  // The hidden check below concerns the heading alone; ReadMore is drawn either way.
  const { courseSingleApi } = getExternalCodeSetup();
  return (
    <View style={styles.section}>
      {courseSingleApi.isCourseDescriptionHidden(courseVM) ? null : (
        <HookComponent
          Custom={courseSingleApi.CourseDescriptionSectionTitle}
          Default={CourseDescriptionSectionTitle}
          t={t}
          courseVM={courseVM}
          globalStyles={global}
          shouldRenderBlocks={false}
        />
      )}
      <ReadMore
        t={t}
        global={global}
        colors={colors}
        content={courseVM.content}
        size={shortLength}
        skipLoading
        renderFullContent={!showSummary}
      >
        {html => (
          <CustomHTML
            source={{ html }}
            allowedAllTags
            ignoredStyles={['fontFamily']}
            tagsStyles={tagsStyles}
            classesStyles={{
              ...classesStyles,
              'tutor-avatar-text': {
                fontSize: calcFontSize(10),
                lineHeight: 14,
                color: colors.primaryButtonColor,
              },
            }}
            ignoreDomNode={isHidden}
            baseStyle={global.content}
            contentWidth={contentWidth}
            renderersProps={{ a: { onPress: onLinkPress } }}
            renderers={{
              a: aTagRenderer(),
              pre: preTagRenderer,
              iframe: iframeRender(getReferer()),
              // Block and Span call useTheme, so they are mounted as elements, which gives each
              // its own hook state.
              div: props => <Block {...props} />,
              span: props => <Span {...props} />,
              img: Picture,
            }}
          />
        )}
      </ReadMore>
    </View>
  );
}

/**
 * The badge for initials has minimum sizes, so wider text can stretch it. At 24 by 24 its radius
 * of 12 makes a circle.
 */
const styles = StyleSheet.create({
  section: { gap: 8 },
  marked: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  initials: {
    alignSelf: 'flex-start',
    minWidth: 24,
    minHeight: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { alignSelf: 'center', borderRadius: 10 },
  cover: { height: 100 },
  face: { width: 24, height: 24, borderRadius: 12 },
});
