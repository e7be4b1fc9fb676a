import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';

/** Height of the bar that ends a moderator's look through another member's eyes. */
export const viewAsButtonHeight = device.os === 'ios' && device.notch ? 70 : 50;

export const useViewAsButtonHeight = (): number =>
  useAppSelector(state => (state.user.isViewingAsUserId ? viewAsButtonHeight : 0));
