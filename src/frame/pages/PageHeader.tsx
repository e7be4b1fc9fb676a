/*
 * Draws the bar above a web page: the caller's left element, the title, and a right side with a
 * spinner or a button that opens the page in the browser. The title goes through HookComponent,
 * which is given both a customer's title component and the default one. If the screen props carry
 * data from the sign-in sheet, the bar grows by the sheet's offset and the sheet may add its close
 * button. A page with an access header gets just an empty band.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { HEADERHEIGHT, NAV_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { openLinkUrl } from '@/navigation/links/openLinkUrl';
import type { ScreenProps } from '@/navigation/screenProps';
import { device } from '@/platform/device';
import { IconButton } from '@/ui/buttons/IconButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Placeholder } from '@/ui/loaders/Placeholder';

interface TitleProps {
  title: string;
  colors: ThemeColors;
  global: GlobalStyles;
}

/**
 * An empty title gives a placeholder as wide as the title may become, 60% of the row.
 */
const Title = ({ title, global }: TitleProps) =>
  title ? (
    <BarTitle style={styles.title}>{title}</BarTitle>
  ) : (
    <Placeholder style={[global.placeDarkTin, styles.placeholder]} />
  );

export interface PageHeaderProps extends TitleProps {
  url: string;
  headerLeft: ReactNode;
  headerRight?: ReactNode;
  accessHeader: boolean; // the cover over a closed page has a header of its own
  /**
   * This wins over hideOpenExternalButton: the spinner shows during loading even where the button
   * is hidden.
   */
  loadingDeepLink: boolean;
  hideOpenExternalButton: boolean;
  screenProps: ScreenProps;
}

const globe = { fontIconName: 'globe-alt', weight: 400 };

/** What the sign-in sheet gives the pages in it. */
export interface InSheet {
  /**
   * Added to the height of the bar, in points; a missing value counts as 0.
   */
  closeButtonTopOffset?: number;
  /**
   * Receives the position and background for the button, which differ by platform only in the top
   * distance.
   */
  renderCloseButton?(style: object): ReactNode;
  setGestureCloseEnabled?(isEnabled: boolean): void;
}

export function PageHeader(props: PageHeaderProps) {
  const { title, colors, global, url, screenProps } = props;
  const { top } = useSafeAreaInsets();
  // The band keeps NAV_HEIGHT free but adds no safe area inset. The inset hook has to stay above
  // this return.
  if (props.accessHeader) return <View style={styles.band} />;
  const sheet: InSheet | undefined = screenProps.authModal;
  const height = HEADERHEIGHT + (sheet?.closeButtonTopOffset ?? 0);
  // The outer view carries the background, so on iOS the colour also fills the inset above the
  // row. Elsewhere no inset is added.
  return (
    <View style={{ backgroundColor: colors.headerBg, paddingTop: device.os === 'ios' ? top : 0 }}>
      <View style={[global.header, global.headerBorder, styles.row, { height }]}>
        {props.headerLeft}
        <HookComponent
          Custom={getExternalCodeSetup().pageScreenHooksApi.PageScreenTitle}
          Default={Title}
          title={title}
          titlePromise={null}
          colors={colors}
          global={global}
          styles={styles}
        />
        <View style={styles.right}>
          {props.loadingDeepLink ? (
            <ActivityIndicator size="small" color={colors.headerIconColor} />
          ) : props.hideOpenExternalButton ? null : (
            <IconButton
              icon={globe}
              accessibilityLabel={t('common:openInBrowser')}
              hitSlop={10}
              tintColor={colors.headerIconColor}
              style={styles.icon}
              pressHandler={() => void openLinkUrl(url)}
            />
          )}
          {props.headerRight}
        </View>
        {sheet?.renderCloseButton?.(device.os === 'ios' ? styles.closeIos : styles.close)}
      </View>
    </View>
  );
}

/**
 * The right side keeps at least 44 by 44 points even when it is empty, so the title does not move
 * into its place. The close button's colour is black with an alpha of hex 54, which is 84 of 255
 * or about a third.
 */
const styles = StyleSheet.create({
  band: { height: NAV_HEIGHT },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 10 },
  title: { maxWidth: '60%' },
  placeholder: { width: '60%', height: 28, borderRadius: 14 },
  right: {
    minWidth: 44,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  icon: { width: 26, height: 26 },
  close: { top: 20, right: 18, backgroundColor: '#00000054' },
  closeIos: { top: 12, right: 18, backgroundColor: '#00000054' },
});
