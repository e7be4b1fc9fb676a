import { StyleSheet, Text, View } from 'react-native';

import { getFormattedUrl, getHostUrl } from '@/common/links';
import { getVideoInfo } from '@/common/videos';
import { links } from '@/platform/links';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

export interface AppVideoProps {
  url: string; // an address or an embed code
  width: number;
  id?: string;
  height?: number;
  controls?: boolean;
  autoPlay?: boolean;
}

const playIcon = { fontIconName: 'play', weight: 600 };

/** Shows where a video is and opens it in a browser tab until it plays in place. */
export function AppVideo({ url, width }: AppVideoProps) {
  const address = getVideoInfo(url).url ?? url;
  const host = getFormattedUrl(getHostUrl(address));
  return (
    <AppTouchableOpacity
      role="link"
      aria-label={host}
      onPress={() => void links.openInBrowserTab(address).catch(() => undefined)}
      style={[styles.screen, { width }]}
    >
      <View style={styles.button}>
        <Icon icon={playIcon} size={28} tintColor="#fff" rtlStyleFix="handled" />
      </View>
      <Text style={styles.host}>{host}</Text>
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  screen: {
    maxWidth: '100%',
    aspectRatio: 16 / 9,
    borderRadius: 10,
    backgroundColor: '#111',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  button: {
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: 'rgba(255,255,255,0.2)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  host: { color: 'rgba(255,255,255,0.8)', fontSize: 13 },
});
