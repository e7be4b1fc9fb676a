import type { Translate } from '@/common/text';
import type { AuthenticationType } from '@/kits/session/lockSlice';
import type { Device } from '@/platform/device/types';

const minute = 60;

export const getLocalAuthAutoLockOptions = (t: Translate) =>
  [0, minute, 5 * minute, 15 * minute, 60 * minute].map(duration => ({
    text: t(`localAuth:after${duration / minute}Minutes`),
    duration,
  }));

/** iPhones have names of their own for what they recognise a member by. */
export const getLocalAuthEnableText = (type: AuthenticationType, platform: Device['os'], t: Translate) =>
  t(`localAuth:${type}${platform === 'ios' && type !== 'iris' ? 'Ios' : ''}`);
