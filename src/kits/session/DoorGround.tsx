import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { sourceFromConfigImage } from '@/config/images';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { LoginBackground } from './LoginBackground';

export interface DoorLook {
  isSignUp?: boolean; // in the colours and over the picture of the sign-up
  look?: { backgroundColor: string; textColor: string }; // in place of the sign-in's colours
}

export function useDoorColors({ isSignUp, look }: DoorLook) {
  const { colors } = useTheme();
  const own = getExternalCodeSetup().cssApi.customColors;
  if (look) return look;
  return isSignUp
    ? { backgroundColor: own.regBg ?? colors.regBg, textColor: colors.regTextColor }
    : { backgroundColor: own.authBg ?? colors.authBg, textColor: colors.authTextColor };
}

/** Colour and picture of the pages before the sign-in. Without anything on it, it stands for a page on its way. */
export function DoorGround({ children, ...door }: DoorLook & { children?: ReactNode }) {
  const { backgroundColor, textColor } = useDoorColors(door);
  const config = useAppSelector(state => state.config);
  const picture = door.isSignUp ? config.register_background_img : config.login_background_img;
  return (
    <View style={[styles.page, { backgroundColor }]}>
      <LoginBackground
        source={sourceFromConfigImage(picture)}
        textColor={textColor}
        isCalm={door.isSignUp === true || door.look !== undefined}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
