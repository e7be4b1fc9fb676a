import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { StatusBarWrapper } from '@/config/statusBar';
import { BARHEIGHT } from '@/config/theme/dimensions';
import { device } from '@/platform/device';
import type { BarStyle } from '@/platform/screen/types';
import { WebView } from '@/platform/webView';
import { scriptLiteral } from '@/platform/webView/script';

import { sendMessageToRN } from './bridge';

interface Props {
  image?: string | null;
  backgroundColor?: string;
  onSetStatusStyle?(style: BarStyle): void;
  onSetMainStyle?(style: BarStyle): void; // without a picture
}

const middle = 127.5; // of 0, black, to 255, white

/** A page that tells how bright the picture is where the status bar lies over it. */
export const brightnessPage = (image: string): string => `<html><body><canvas id="canvas"></canvas><script>
${sendMessageToRN()}
var picture = document.createElement('img');
picture.style.display = 'none';
picture.onload = function () {
  var canvas = document.getElementById('canvas');
  var width = (canvas.width = picture.naturalWidth);
  canvas.height = picture.naturalHeight;
  var context = canvas.getContext('2d');
  context.drawImage(picture, 0, 0);
  var dots = context.getImageData(0, 0, width, ${BARHEIGHT}).data;
  var sum = 0;
  for (var at = 0; at < dots.length; at += 4) sum += Math.floor((dots[at] + dots[at + 1] + dots[at + 2]) / 3);
  window.sendMessageToRN(JSON.stringify({ statusBrightness: Math.floor(sum / (width * ${BARHEIGHT})) }));
};
picture.src = ${scriptLiteral(image)};
document.body.appendChild(picture);
</script></body></html>`;

/** Undefined for messages that say something else. */
export function barStyleFor(message: string): BarStyle | undefined {
  try {
    const { statusBrightness } = JSON.parse(message) as { statusBrightness?: unknown };
    if (typeof statusBrightness !== 'number') return undefined;
    return statusBrightness > middle ? StatusBarWrapper.darkStyle : StatusBarWrapper.lightStyle;
  } catch {
    return undefined;
  }
}

function originOf(address: string): string | undefined {
  try {
    const { protocol, host } = new URL(address);
    return `${protocol}//${host}`;
  } catch {
    return undefined;
  }
}

/** Keeps the status bar readable over a cover picture. */
export function CoverImageStatusBarController(props: Props) {
  const { image } = props;
  const first = useRef(props);
  useEffect(() => {
    const { image: cover, backgroundColor, onSetStatusStyle, onSetMainStyle } = first.current;
    if (cover) return;
    const style = isColorDark(backgroundColor) ? StatusBarWrapper.lightStyle : StatusBarWrapper.darkStyle;
    if (device.os === 'ios') StatusBarWrapper.setBarStyle(style, true);
    onSetStatusStyle?.(style);
    onSetMainStyle?.(style);
  }, []);
  const source = useMemo(
    () => (image ? { html: brightnessPage(image), baseUrl: originOf(image) } : null),
    [image],
  );
  // An empty strip can't be measured.
  if (!source || BARHEIGHT === 0) return null;
  return (
    <View style={styles.hidden}>
      <WebView
        source={source}
        style={styles.page}
        onMessage={({ nativeEvent }) => {
          const style = barStyleFor(nativeEvent.data);
          if (!style) return;
          StatusBarWrapper.setBarStyle(style, true);
          props.onSetStatusStyle?.(style);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ hidden: { position: 'absolute' }, page: { width: 1, height: 1 } });
