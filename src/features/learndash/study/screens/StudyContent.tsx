import { StyleSheet, View } from 'react-native';

import type { Translate } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { DynamicBlocks } from '@/content/webViews/DynamicBlocks';
import { buildEmbedUrlHeaders, buildLessonEmbedUrl } from '@/content/webViews/embedUrls';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ContentBlocks } from '@/kits/courses/ContentBlocks';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { EmptyList } from '@/ui/loaders/EmptyList';

import { slotsOf } from './slots';
import type { StudyItem } from './StudyPage';
import type { StudyNavigation } from './useStudyPlace';

interface OfflineProps {
  global: GlobalStyles;
  t: Translate;
}
const OfflineComponent = ({ global }: OfflineProps) => (
  <EmptyList
    global={global}
    emptyText={{
      icon: { fontIconName: 'wifi-slash', weight: 400 },
      title: t('common:contentOfflineMessage'),
    }}
    style={styles.offline}
  />
);

/** What there is to read: blocks, or else the site's own page. */
export function StudyContent({ item, navigation }: { item: StudyItem; navigation: StudyNavigation }) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const token = useAppSelector(state => state.auth.token);
  const serverUrl = useAppSelector(state => state.config.server_url) ?? '';
  const { contentNative: blocks, content, link = '' } = item.vm;
  const slots = slotsOf(item.kind);
  if (getExternalCodeSetup().screenHooksApi.forceShowBlocks || blocks.length > 0)
    return (
      <View style={global.lessonSingleScreenBlockContainer}>
        <ContentBlocks blocks={blocks} navigation={navigation} isNavActive={navigation.isActive} />
      </View>
    );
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
      Default={OfflineComponent}
      global={global}
      t={t}
      containerStyle={undefined}
      emptyListStyle={styles.offline}
    />
  );
}

const styles = StyleSheet.create({ offline: { height: 300, justifyContent: 'center' } });
