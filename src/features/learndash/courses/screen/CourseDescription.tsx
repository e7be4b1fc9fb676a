/*
 * Shows the text of a course, its materials and its category tags in one framed section. Until the
 * course has loaded there is a placeholder, and a course without access or without anything to
 * tell leaves the section out. The text comes from native blocks if there are any, else from a web
 * view while the site can be reached, else from the content held on the device. Customers can
 * replace the container, the titles and both kinds of web text through the course API.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowWidth } from '@/config/theme/windowSize';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildCourseEmbedUrl, buildEmbedUrlHeaders } from '@/content/webViews/embedUrls';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';

import { CourseMaterials } from '../../CourseMaterials';
import { useSiteInReach } from '../../downloads/siteInReach';
import { OfflineText } from '../../OfflineText';
import { widest } from '../header/CourseStatus';
import { CategoryTags } from './CategoryTags';
import type { BodyProps, CourseParts } from './types';

const margin = 20; // points beside the texts
const tagTime = 100; // ms in which the tag still shows that it was pressed

/**
 * The padding switch is fixed by the component below, so callers can't pass it.
 */
type WebViewProps = Omit<Parameters<typeof DynamicBlocks>[0], 'disableLoadingPadding'>;
const WebViewDescription = (props: WebViewProps) => (
  <View style={styles.page}>
    <DynamicBlocks {...props} disableLoadingPadding />
  </View>
);

const SectionTitle = ({ title }: { title: string }) => {
  const { global } = useTheme();
  return (
    <Text role="heading" style={[global.courseRoundBoxTitle, styles.title]}>
      {title}
    </Text>
  );
};

const Container = ({ style, children }: { style: object; children?: ReactNode }) => (
  <View style={style}>{children}</View>
);

/**
 * Address and headers for the web view. The token is read from the store on each change, so a new
 * login gives a new source. As this calls hooks, it has to run before the early returns of the
 * component.
 */
function useSource(link = '') {
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  return { uri: buildCourseEmbedUrl(link), headers: buildEmbedUrlHeaders(serverUrl ?? '', link, token) };
}

type Props = BodyProps & { parts: CourseParts };

/** What the course is about, what belongs to it, and where there are others like it. */
export function CourseDescription({ parts, ...props }: Props) {
  const { courseVM, navigation, labels, loaded, hasFailed, route } = props;
  const isInReach = useSiteInReach();
  // A connection alone isn't enough, the site has to answer as well. The custom components below
  // are given this narrower value, not the one from the props.
  const online = props.online && isInReach;
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const config = useAppSelector(state => state.config);
  const fonts = useAppSelector(state => state.fonts);
  const source = useSource(courseVM.link);
  const { courseSingleApi: api, screenHooksApi } = getExternalCodeSetup();
  const { contentNative: blocks, content, materials, categories, contentShort } = courseVM;
  const width = useWindowWidth();
  // On a screen 390 points wide, if that is below the widest card, the column is 390 - 40 = 350
  // and the padding further down is (390 - 350) / 2 = 20. On wider screens the padding grows and
  // keeps the column centred.
  const column = Math.min(width, widest) - 2 * margin;
  const frame = { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor };
  // After a failure nothing is drawn here, because CourseBody already shows the message with its
  // retry. The hooks stand above this line, so their order is the same in every state.
  if (!loaded)
    return hasFailed ? null : (
      <View style={[styles.section, frame]}>
        <ContentPlaceholder global={global} base={colors.headingsColor} resolveDelay={longestWait} />
      </View>
    );

  const hasBlocks = blocks.length > 0;
  // The screen hooks can demand native blocks even when the list is empty; the web view is then
  // never used.
  const forceShowBlocks = screenHooksApi.forceShowBlocks || hasBlocks;
  // Undefined content means there is no text at all, while an empty string still counts as one
  // here.
  const hasText = forceShowBlocks || content !== undefined;
  const hasTags = !api.isCategoryTagsHidden(courseVM) && categories !== undefined;
  // A short text alone is enough to keep the section, although it isn't drawn in this component.
  const isEmpty = !contentShort && !hasBlocks && !content && !hasTags && !materials;
  if (!courseVM.hasContentAccess || isEmpty) return null;

  const look = { t, global, colors };
  // One element used in two places: between text and materials, and between materials and tags.
  // Without materials neither is drawn.
  const separator = <View style={[global.courseRoundBoxSeparator, styles.separator]} />;
  // The order of the checks matters: blocks win over content, and the connection is considered
  // last. The online view loads the page from its source, whereas the offline one is handed the
  // content itself.
  const text = () => {
    if (forceShowBlocks)
      return (
        <ContentBlocks
          blocks={blocks}
          navigation={navigation}
          isNavActive={navigation.isActive}
          width={column}
        />
      );
    if (content === undefined) return null;
    return online ? (
      <HookComponent
        Custom={api.WebViewDescriptionComponent}
        Default={WebViewDescription}
        {...look}
        online={online}
        source={source}
      />
    ) : (
      <HookComponent
        Custom={api.WebViewOfflineComponent}
        Default={OfflineText}
        {...look}
        containerStyle={undefined}
        emptyListStyle={styles.offline}
        {...{ content, navigation }}
        hasMargin
      />
    );
  };
  // Hiding the description removes its title, text and separator, but materials and tags remain.
  // The last style has to stay last, since its padding replaces the fixed one of the section.
  return (
    <HookComponent
      Custom={api.CourseDescriptionContainer}
      Default={Container}
      {...parts}
      {...look}
      {...{ config, fonts, source, route, online, navigation, labels }}
      isNavActive={navigation.isActive}
      style={[styles.section, frame, { paddingHorizontal: (width - column) / 2 }]}
    >
      {api.isCourseDescriptionHidden(courseVM) ? null : (
        <View>
          {hasText ? (
            <HookComponent
              Custom={api.CourseDescriptionSectionTitle}
              Default={SectionTitle}
              {...{ t, global, labels, courseVM }}
              shouldRenderBlocks={forceShowBlocks}
              title={t('course:descriptionTitle', { label: labels.course })}
            />
          ) : null}
          {text()}
          {hasText && materials ? separator : null}
        </View>
      )}
      {materials ? (
        <View>
          <HookComponent
            Custom={api.CourseMaterialsSectionTitle}
            Default={SectionTitle}
            {...{ t, global, labels }}
            title={t('course:courseMaterials', { label: labels.course })}
          />
          <CourseMaterials
            {...{ ...look, navigation, tagsStyles, baseFontStyle, materials }}
            hookApi="courseSingleApi"
          />
          {hasTags ? separator : null}
        </View>
      ) : null}
      {hasTags ? (
        <CategoryTags
          list={categories}
          onPress={({ id, name }) => {
            const params = { title: name, categoryId: id };
            const target = navigateAction({ name: 'CoursesCategorySingleScreen', params });
            // The target is built at once and dispatched 100 ms later, so the pressed look of the
            // tag can be seen before the next screen covers it.
            setTimeout(() => navigation.dispatch(target), tagTime);
          }}
        />
      ) : null}
    </HookComponent>
  );
}

/**
 * The horizontal padding of the section takes effect just for the loading placeholder; the loaded
 * section computes its own from the width of the window.
 */
const styles = StyleSheet.create({
  section: {
    paddingTop: 30,
    paddingBottom: 20,
    paddingHorizontal: margin,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  title: { marginBottom: 20 },
  page: { marginHorizontal: -17 }, // it has margins of its own
  separator: { marginVertical: 30 },
  offline: { height: 300 },
});
