/*
 * Picks how the body of a lesson or topic is read. Native blocks come first, or a customer's
 * setting that forces them. Without blocks, the site's embedded page is shown while the site can
 * be reached, and otherwise the content already held goes to the offline text. An item with
 * neither blocks nor content draws nothing.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { readingWidth, useWindow } from '@/config/theme/windowSize';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildEmbedUrlHeaders, buildLessonEmbedUrl } from '@/content/webViews/embedUrls';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { useSiteInReach } from '../../downloads/siteInReach';
import { OfflineText } from '../../OfflineText';
import { slotsOf } from './slots';
import type { StudyItem } from './StudyPage';
import type { StudyNavigation } from './useStudyPlace';

/** What there is to read: blocks, or else the site's own page. */
export function StudyContent({ item, navigation }: { item: StudyItem; navigation: StudyNavigation }) {
  const { global, colors } = useTheme();
  const pageWidth = useWindow(readingWidth);
  const isInReach = useSiteInReach();
  // A phone with a connection still counts as offline here while the site is out of reach, so the
  // embedded page isn't tried then.
  const online = useAppSelector(state => state.network.online) && isInReach;
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  const { contentNative: blocks, content, link = '' } = item.vm;
  const slots = slotsOf(item.kind);
  // With forceShowBlocks even an empty list ends here, and neither the web page nor the offline
  // text is reached.
  if (getExternalCodeSetup().screenHooksApi.forceShowBlocks || blocks.length > 0)
    return (
      <View style={global.lessonSingleScreenBlockContainer}>
        <ContentBlocks
          width={pageWidth - 2 * GUTTER}
          blocks={blocks}
          navigation={navigation}
          isNavActive={navigation.isActive}
        />
      </View>
    );
  // Online, content only decides whether there is something to read: the page itself is loaded by
  // link.
  if (!content) return null;
  return online ? (
    <HookComponent
      Custom={slots.WebView}
      Default={DynamicBlocks}
      online={online}
      t={t}
      source={{ uri: buildLessonEmbedUrl(link), headers: buildEmbedUrlHeaders(serverUrl, link, token) }}
      global={global}
      colors={colors}
    />
  ) : (
    <HookComponent
      Custom={slots.Offline}
      Default={OfflineText}
      global={global}
      t={t}
      containerStyle={undefined}
      emptyListStyle={styles.offline}
      {...{ content, navigation }}
    />
  );
}

const styles = StyleSheet.create({ offline: { height: 300, justifyContent: 'center' } });
