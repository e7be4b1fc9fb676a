/*
 * Draws the content of a post, natively from its blocks where it has them and otherwise as a web
 * view of its link. PostBody gathers theme, store values and link handlers and passes them through
 * three hook places: before, instead of and after the body. Without a replacement, BlogSingleBody
 * makes the choice and hands over to NativeBody or WebBody. Those two read what else they need
 * from the store and theme themselves.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildEmbedUrlHeaders, buildPostEmbedUrl } from '@/content/webViews/embedUrls';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { BlocksList } from '@/kits/blocks/BlocksList';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import type { BlockRecord } from '@/records/pages';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { BlogViewModel } from '@/store/viewModels/articles';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

interface BodyProps {
  blog: BlogViewModel;
  navigation: ScreenNavigation;
}

/** The blocks of a long post take a moment to draw: the page shows before them. */
function NativeBody({
  blocks,
  navigation,
}: {
  blocks: readonly BlockRecord[];
  navigation: ScreenNavigation;
}) {
  const { colors } = useTheme();
  const pageWidth = useWindow(readingWidth);
  // Starts false on each mount, so the first render is just the spinner. The blocks are mounted
  // from the next animation frame on, after the rest of the page has had its turn.
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShown(true));
    // Leaving before the frame comes cancels it, so no state is set on a body that is already
    // gone.
    return () => cancelAnimationFrame(frame);
  }, []);
  // This return has to stay below the hooks, since React needs them in the same order in both
  // renders. Further down the blocks get the page's width less 40: a page of 400 gives them 360.
  // Their own scrolling is off.
  if (!isShown) return <AppActivityIndicator colors={colors} style={styles.spinner} />;
  return (
    <BlocksList
      blocks={blocks}
      width={pageWidth - 40}
      scrollEnabled={false}
      isContent
      navigation={navigation}
      isNavActive={(navigation as { isActive?: unknown }).isActive}
      style={styles.blocks}
    />
  );
}

function WebBody({ blog }: { blog: BlogViewModel }) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url);
  const link = blog.link ?? '';
  // A post with neither blocks nor a link draws nothing here. A missing link has become an empty
  // string above, so both cases end in this return, before an address or headers are built from
  // it.
  if (!link) return null;
  const source = {
    uri: buildPostEmbedUrl(link),
    headers: buildEmbedUrlHeaders(serverUrl ?? '', link, token),
  };
  return (
    <HookComponent
      Custom={getExternalCodeSetup().blogSingleApi.BlogWebView}
      Default={DynamicBlocks}
      blog={blog}
      online={online}
      t={t}
      source={source}
      global={global}
      colors={colors}
    />
  );
}

export function BlogSingleBody({ blog, navigation }: BodyProps) {
  const { contentNative: blocks } = blog;
  // An empty list counts as no blocks, so such a post goes to the web view instead of showing an
  // empty page. The array check also covers a missing or differently shaped value.
  return Array.isArray(blocks) && blocks.length > 0 ? (
    <NativeBody blocks={blocks} navigation={navigation} />
  ) : (
    <WebBody blog={blog} />
  );
}

type Props = BodyProps & Pick<Linking, 'attemptDeepLink' | 'onShouldStartLoadWithRequest'>;

/** What the post says; customers' code may draw it, or add to it. */
export function PostBody({ blog, navigation, attemptDeepLink, onShouldStartLoadWithRequest }: Props) {
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  const pageWidth = useWindow(readingWidth);
  const config = useAppSelector(state => state.config);
  const online = useAppSelector(state => state.network.online);
  const token = useAppSelector(state => state.auth.token);
  const api = getExternalCodeSetup().blogSingleApi;
  // attemptDeepLink takes its flag first and gives back the function that handles the event and
  // address, hence the two calls in a row.
  const linkClickHandler = (event: unknown, url: string) => attemptDeepLink(false)(event, url);
  // Shared by all three hook places, so an entry added here reaches customers' code in each of
  // them. The further props below go to the body alone; BlogSingleBody itself uses just blog and
  // navigation, and the others are there for a replacement.
  const around = { blog, global, colors, navigation, t, linkClickHandler };
  return (
    <>
      <HookComponent Custom={api.BeforeBlogSingleBody} {...around} />
      <HookComponent
        Custom={api.BlogSingleBody}
        Default={BlogSingleBody}
        {...around}
        online={online}
        token={token}
        config={config}
        fonts={config.styles.fonts}
        tagsStyles={tagsStyles}
        baseFontStyle={baseFontStyle}
        computedWidth={pageWidth - 16}
        onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
      />
      <HookComponent Custom={api.AfterBlogSingleBody} {...around} />
    </>
  );
}

const styles = StyleSheet.create({
  spinner: { marginVertical: 40 },
  blocks: { marginHorizontal: GUTTER / 4, paddingBottom: 20 },
});
