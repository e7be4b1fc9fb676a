import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { BOTTOM_SAFE_AREA, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight, windowSize } from '@/config/theme/windowSize';
import type { NavigationTarget } from '@/navigation/types';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import type { ReactionEmotionRecord } from '@/records/settings';
import { useAppSelector } from '@/store/hooks';
import { isRTLEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';
import { GradientScrollView, type GradientScrollHandle } from '@/ui/lists/GradientScrollView';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import type { ReactedItem } from './reactedItem';
import { ReactionsList } from './ReactionsList';

/** How many chose which reaction; 0 stands for all of them. */
export interface ReactionTab {
  id: number;
  count: number;
}

interface Props {
  item: ReactedItem;
  tabs: readonly ReactionTab[];
  emotions: readonly ReactionEmotionRecord[];
  isReactionsEnabled: boolean;
  navigation: NavigationTarget;
  selectedTab: number;
  onSelect(index: number): void;
  onClosed(): void;
}

const rowHeight = 67; // points

function listHeight(tabs: readonly ReactionTab[], windowHeight: number): number {
  const rows = tabs.reduce((sum, { count }) => sum + (Number(count) || 0), 0) * rowHeight;
  const room = windowHeight - NAV_HEIGHT - BOTTOM_SAFE_AREA;
  return Math.max(windowHeight / 2, Math.min(rows, room));
}

interface Place {
  x: number;
  width: number;
}

function Tabs({ tabs, emotions, selectedTab, onSelect }: Omit<Props, 'onClosed' | 'navigation' | 'item'>) {
  const { global, colors } = useTheme();
  const isRtl = useAppSelector(isRTLEnabled);
  const strip = useRef<GradientScrollHandle>(null);
  const [places, setPlaces] = useState<Readonly<Record<number, Place>>>({});
  const selected = places[selectedTab];
  const offset = useSharedValue(0);
  useEffect(() => {
    if (!selected) return;
    const before = tabs.slice(0, selectedTab).reduce((sum, _tab, at) => sum + (places[at]?.width ?? 0), 0);
    offset.set(withTiming(isRtl ? -before : before, { duration: 250 }));
    strip.current?.scrollToOffset(Math.max(0, selected.x - windowSize().width / 2 + selected.width / 2));
  }, [selected, selectedTab, places, tabs, isRtl, offset]);
  const underline = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  const width = selected?.width ?? 0;
  return (
    <GradientScrollView
      ref={strip}
      color={colors.bodyFrontBg}
      containerStyle={styles.strip}
      scrollViewProps={{ horizontal: true, role: 'tablist' }}
    >
      {tabs.map(({ id, count }, index) => {
        const emotion = emotions.find(each => each.id === id);
        const isSelected = index === selectedTab;
        const title = count ? String(count) : t('common:all');
        return (
          <AppTouchableOpacity
            key={id}
            role="tab"
            aria-selected={isSelected}
            aria-label={[emotion?.icon_text, title].filter(Boolean).join(' ')}
            onPress={() => onSelect(index)}
            onLayout={({ nativeEvent: { layout } }) =>
              setPlaces(before => ({ ...before, [index]: { x: layout.x, width: layout.width } }))
            }
            style={styles.tab}
          >
            {emotion ? <ReactionIcon icon={emotion} style={styles.tabIcon} /> : null}
            <Text
              style={[
                global.text,
                { color: isSelected ? colors.textColor : colors.descLightTextColor },
                isSelected && styles.selected,
              ]}
            >
              {title}
            </Text>
          </AppTouchableOpacity>
        );
      })}
      <Animated.View
        style={[
          styles.underline,
          { backgroundColor: colors.linkColor, width: 0.7 * width, start: 0.15 * width },
          underline,
        ]}
      />
    </GradientScrollView>
  );
}

/** Who reacted, with a tab for each reaction. */
export function ReactionsSheet(props: Props) {
  const { item, tabs, emotions, isReactionsEnabled, selectedTab, onClosed } = props;
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.open(), []);
  const tab = tabs[selectedTab] ?? tabs[0];
  const emotion = emotions.find(({ id }) => id === tab?.id);
  return (
    <PortalScrollableModal
      ref={sheet}
      title={isReactionsEnabled ? t('reaction:title') : undefined}
      onClosed={onClosed}
      scrollViewProps={{ scrollEnabled: false }}
      adjustToContentHeight
      HeaderComponent={
        <View style={[styles.header, global.bottomBorder]}>
          {isReactionsEnabled ? (
            <Tabs {...props} />
          ) : (
            <Text role="heading" style={[global.text, styles.selected]}>
              {t('activities:modallikes', { count: tab?.count || item.favoriteCount })}
            </Text>
          )}
        </View>
      }
    >
      <View style={{ height: listHeight(tabs, windowHeight), backgroundColor: colors.bodyFrontBg }}>
        <ReactionsList
          key={emotion?.id ?? 0}
          item={item}
          reactionId={emotion?.id ?? 0}
          emotions={emotions}
          isReactionsEnabled={isReactionsEnabled}
          navigation={props.navigation}
          closeModal={() => sheet.current?.close()}
        />
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({
  header: { height: 50, paddingHorizontal: 10, justifyContent: 'center' },
  strip: { height: 50 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 50,
    minWidth: 44,
    paddingHorizontal: 16,
    gap: 8,
  },
  tabIcon: { width: 16, height: 16 },
  selected: { fontWeight: '600' },
  underline: { position: 'absolute', bottom: 0, height: 2.5 },
});
