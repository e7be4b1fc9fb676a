/*
 * Builds the tabs of a lesson: its text, its files if it has any, and its comments if they are
 * allowed. The set is fixed at the first render, while the lesson itself is passed down anew, so
 * the pages can show a newer record. The text goes through HTML renderers that a hook may replace.
 * Text and files leave room at the bottom for the complete button, whose height the bar itself
 * reports.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { readingWidth, useReadingColumn, useWindow } from '@/config/theme/windowSize';
import { CustomHTML, type CustomHTMLProps } from '@/content/html/CustomHTML';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { aTagRenderer } from '@/content/html/renderers/links';
import { preTagRenderer } from '@/content/html/renderers/preTagRenderer';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Attachment } from '@/kits/courses/Attachment';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import type { SharedValue } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { AnimatedTabs, type TabPageProps, type TabRecord } from '@/ui/tabs/AnimatedTabs';

import { lessonBarHeight } from '../../barHeights';
import { getStylesHTML } from '../../model/courseVideo';
import { Comments } from './Comments';
import { LessonHeader } from './LessonHeader';
import type { Lesson, LessonTabProps } from './types';

/**
 * Made once for the module, so these renderers keep their identity between renders. The one for
 * iframes isn't here because it needs the content width.
 */
const renderers = {
  a: aTagRenderer(),
  pre: preTagRenderer,
  img: imgRenderer({ alignSelf: 'center', borderRadius: 10 }),
};

function WebViewContentComponent(props: Pick<CustomHTMLProps, 'source' | 'tagsStyles' | 'baseStyle'>) {
  // The page has a gutter on each side, hence twice. Images and iframes both get this width, so
  // they end where the text does.
  const contentWidth = useWindow(readingWidth) - 2 * GUTTER;
  // Links in the text go through the app's own link handling first, so those that lead to a screen
  // can open there.
  const { attemptDeepLink } = useLinking(useNavigation<ScreenNavigation>());
  return (
    <CustomHTML
      {...props}
      allowedAllTags
      ignoredStyles={['fontFamily']}
      contentWidth={contentWidth}
      renderers={{ ...renderers, iframe: iframeRender(getReferer(), true, true, true, contentWidth) }}
      renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
    />
  );
}

function Overview({ lesson }: LessonTabProps) {
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  // Holds long lines to the reading width on wide windows; `contentWidth` above is drawn from the
  // same measure.
  const readingColumn = useReadingColumn();
  const online = useAppSelector(state => state.network.online);
  // The padding is the page's own gutter plus the bar, so the last line can be scrolled clear of
  // the button. It is set after `styles.page`, or the plain gutter would win. The heading is left
  // out if the text is blank, but the HTML component is still drawn, as a replacement may add
  // something of its own.
  return (
    <View style={[readingColumn, styles.page, { paddingBottom: GUTTER + lessonBarHeight.get() }]}>
      {lesson.content?.trim() ? (
        <Text role="heading" style={[global.courseIncludesTitle, styles.title]}>
          {t('lesson:content')}
        </Text>
      ) : null}
      <HookComponent
        Custom={getExternalCodeSetup().lessonSingleScreenApi.WebViewContentComponent}
        Default={WebViewContentComponent}
        t={t}
        online={online}
        global={global}
        colors={colors}
        tagsStyles={tagsStyles}
        baseStyle={baseFontStyle(16)}
        source={{ html: getStylesHTML(lesson.content ?? '', colors) }}
      />
    </View>
  );
}

function Excercise({ lesson }: LessonTabProps) {
  const { global } = useTheme();
  const online = useAppSelector(state => state.network.online);
  // The tab depends on `hasAttachment`, not on this list, so an empty or missing list is still
  // possible here and gets a notice.
  const { attachments = [] } = lesson;
  if (attachments.length === 0)
    return (
      <EmptyList
        global={global}
        online={online}
        emptyText={{ title: t('lesson:noFiles'), icon: { fontIconName: 'file-times', weight: 400 } }}
        style={styles.empty}
      />
    );
  // Files without an id are told apart by their address, which serves as the key.
  return (
    <View style={[styles.files, { paddingBottom: lessonBarHeight.get() }]}>
      {attachments.map(file => (
        <Attachment key={file.id ?? file.url} file={file} />
      ))}
    </View>
  );
}

type Page = LessonTabProps & TabPageProps;

/**
 * The order counts: `LessonActionButton` works out the index of the comments from it. A lesson
 * with files has them at 2, one without at 1. A tab put in before them must be counted there as
 * well.
 */
const lessonTabs = ({ hasAttachment, canComment }: Lesson): TabRecord<LessonTabProps>[] => [
  {
    key: 'overview',
    icon: 'file-checklist',
    title: t('lesson:overview'),
    // The lesson arrives as a prop instead of being taken from the closure, which would hold the
    // first record for good.
    render: (props: Page) => <Overview {...props} />,
  },
  ...(hasAttachment
    ? [
        {
          key: 'exercise_files',
          icon: 'attach' as const,
          title: t('lesson:exercise_files'),
          render: (props: Page) => <Excercise {...props} />,
        },
      ]
    : []),
  ...(canComment
    ? [
        {
          key: 'comments',
          icon: 'comment-square' as const,
          title: t('lesson:comments'),
          render: (props: Page) => <Comments {...props} />,
        },
      ]
    : []),
];

interface Props {
  lesson: Lesson;
  activeTabIndex: SharedValue<number>;
}

/** The tabs stay those that the lesson had when they were first shown. */
export function LessonTabs({ lesson, activeTabIndex }: Props) {
  const { global, colors } = useTheme();
  // The initialiser runs once. Tabs that came or went later would shift the indexes while the
  // member is on one of them.
  const [tabs] = useState(() => lessonTabs(lesson));
  return (
    <AnimatedTabs
      tabs={tabs}
      lesson={lesson}
      activeTabIndex={activeTabIndex}
      renderHeader={() => <LessonHeader lesson={lesson} />}
      colors={colors}
      globalStyles={global}
    />
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER },
  title: { marginBottom: GUTTER },
  files: { paddingTop: GUTTER },
  empty: { marginVertical: 30 },
});
