import type { Translate } from '@/common/text';
import type { AuthenticationType } from '@/kits/session/lockSlice';
import type { Device } from '@/platform/device/types';

export const getLocalAuthAutoLockOptions = (t: Translate) =>
  ([0, 1, 5, 15, 60] as const).map(minutes => ({
    text: t(`localAuth:after${minutes}Minutes`),
    duration: minutes * 60, // s
  }));

/** iPhones have names of their own for what they recognise a member by. */
export const getLocalAuthEnableText = (type: AuthenticationType, platform: Device['os'], t: Translate) =>
  t(platform === 'ios' && type !== 'iris' ? `localAuth:${type}Ios` : `localAuth:${type}`);
