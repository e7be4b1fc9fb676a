import type { ComponentProps, ReactNode, Ref } from 'react';
import {
  type ImageStyle,
  type ScrollView,
  type ScrollViewProps,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import { Animated } from '@/platform/animation';

import { Icon, isGlyph } from '../icons/Icon';
import { SettingsList } from './SettingsList';

interface TabIconProps {
  link: TabLink;
  global: GlobalStyles;
  colors: ThemeColors;
  styles: { icon: StyleProp<ImageStyle> };
}

const usualSize = 28;
const sizeOf = ({ icon }: TabLink) => (icon as { size?: number } | undefined)?.size ?? usualSize;

const TabIcon = ({ link, global, colors, styles }: TabIconProps) =>
  link.icon ? (
    <View style={global.profileItemIconWrap}>
      <Icon icon={link.icon} tintColor={colors.textColor} size={sizeOf(link)} styles={styles.icon} />
    </View>
  ) : null;

type ListProps = ComponentProps<typeof SettingsList>;

interface Props extends Pick<
  ListProps,
  'ListHeaderComponent' | 'ListFooterComponent' | 'loading' | 'online' | 'emptyText' | 'hookApi'
> {
  links: readonly TabLink[];
  colors: ThemeColors;
  global: GlobalStyles;
  topSeparator?: boolean;
  onScroll?: ScrollViewProps['onScroll'];
  contentContainerStyle?: StyleProp<ViewStyle>;
  listItemTextStyle?: StyleProp<TextStyle>;
  scrollViewProps?: ScrollViewProps & { ref?: Ref<ScrollView> };
  renderTitleInfo?(link: TabLink): ReactNode;
}

/** Rows that lead somewhere, each with icon, name and arrow: the menus of profiles and groups. */
export function TabLinksList(props: Props) {
  const { links, colors, global, topSeparator = true, hookApi, ...rest } = props;
  const { bottom } = useSafeAreaInsets();
  const api = getHookApiByName(hookApi) as { TabIcon?: React.ComponentType<TabIconProps> | null } | undefined;
  const iconStyle = (link: TabLink): StyleProp<ImageStyle> => {
    const side = sizeOf(link);
    return [global.profileItemIcon as ImageStyle, isGlyph(link.icon) && { width: side, height: side }];
  };
  return (
    <SettingsList
      {...rest}
      hookApi={hookApi}
      global={global}
      borderColor={colors.borderColor}
      backgroundColor={colors.bodyFrontBg}
      contentContainerStyle={[
        global.tabLinksContainer,
        { marginTop: 20, marginBottom: 20 + correctBottomSafeArea(bottom), backgroundColor: colors.bodyBg },
        props.contentContainerStyle,
      ]}
      scrollViewProps={{
        scrollEventThrottle: 1,
        onScroll: props.onScroll,
        showsVerticalScrollIndicator: false,
        ...props.scrollViewProps,
      }}
      ListComponent={Animated.ScrollView as ListProps['ListComponent']}
    >
      {topSeparator ? <View style={global.settingsSeparator} /> : null}
      {links.map((link, at) => (
        <SettingsList.Item
          key={`${link.label}${at}`}
          icon={
            <HookComponent
              Custom={api?.TabIcon}
              Default={TabIcon}
              link={link}
              global={global}
              colors={colors}
              styles={{ icon: iconStyle(link) }}
            />
          }
          title={link.label}
          titleStyle={[global.settingsItemTitle, props.listItemTextStyle, { color: colors.textColor }]}
          onPress={link.onPress}
          loading={link.loading}
          arrowTint={colors.textIconColor}
          titleInfoComponent={props.renderTitleInfo?.(link)}
        />
      ))}
    </SettingsList>
  );
}
