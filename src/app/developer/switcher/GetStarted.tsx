import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { buildConfig } from '@/config/build/buildConfig';
import { sourceFromConfigImage } from '@/config/images';
import { FX_DARK_COLOR, FX_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '@/config/theme/fixedColors';
import { Pager } from '@/platform/controls';
import type { PagerHandle } from '@/platform/controls/types';
import { Picture } from '@/platform/pictures';
import { Icon } from '@/ui/icons/Icon';

import { SwitcherButton } from './SwitcherButton';

const pages = [
  {
    background: WHITE_COLOR,
    color: FX_DARK_COLOR,
    glyph: 'mobile',
    title: 'See your app before it is built',
    text: 'This preview shows your community with the colours, pictures and menus that you have chosen for your own app.',
    button: 'Get Started',
  },
  {
    background: FX_DARK_COLOR,
    color: WHITE_COLOR,
    glyph: 'desktop',
    title: 'Open your account on a computer',
    text: 'Sign in there, go to the page where you brand your app, and scan the QR code that it shows.',
    button: 'Scan Code Now',
  },
] as const;

const logo = sourceFromConfigImage({ staticName: 'small-logo.png' });

/** Two slides for those who have never previewed an app. */
export function GetStarted({ onScan }: { onScan(): void }) {
  const pager = useRef<PagerHandle>(null);
  const { top, bottom } = useSafeAreaInsets();
  const press = [() => pager.current?.setPage(1), onScan] as const;
  return (
    <Pager ref={pager} style={styles.pager}>
      {pages.map(({ background, color, glyph, title, text, button }, at) => (
        <View
          key={title}
          style={[
            styles.page,
            { backgroundColor: background, paddingTop: top + 24, paddingBottom: bottom + 24 },
          ]}
        >
          <View style={styles.maker}>
            {logo ? <Picture source={logo} resizeMode="contain" style={styles.logo} /> : null}
            <Text style={[styles.name, { color }]}>{buildConfig.app_name}</Text>
          </View>
          <View style={styles.picture}>
            <View style={styles.disc}>
              <Icon fontIconName={glyph} weight={400} size={120} tintColor={FX_SIGNATURE_ORANGE_COLOR} />
            </View>
          </View>
          <Text role="heading" style={[styles.title, { color }]}>
            {title}
          </Text>
          <Text style={[styles.text, { color }]}>{text}</Text>
          <View style={styles.button}>
            <SwitcherButton label={button} onPress={() => press[at]?.()} />
          </View>
          <View style={styles.dots}>
            {pages.map((page, dot) => (
              <View
                key={page.title}
                style={[styles.dot, { backgroundColor: `${color}${dot === at ? '72' : '27'}` }]}
              />
            ))}
          </View>
        </View>
      ))}
    </Pager>
  );
}

const styles = StyleSheet.create({
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center', paddingHorizontal: 24 },
  maker: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: { width: 64, height: 64 },
  name: { fontSize: 20, fontWeight: '600' },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: 220,
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 110,
    backgroundColor: `${FX_SIGNATURE_ORANGE_COLOR}20`,
  },
  title: { fontSize: 24, fontWeight: '600', textAlign: 'center' },
  text: { maxWidth: 400, marginTop: 12, fontSize: 16, lineHeight: 23, textAlign: 'center' },
  button: { width: '60%', marginTop: 28 },
  dots: { flexDirection: 'row', gap: 8, marginTop: 24 },
  dot: { width: 12, height: 12, borderRadius: 6 },
});
