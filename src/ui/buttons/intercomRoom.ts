import { buildConfig } from '@/config/build/buildConfig';
import { isIntercomEnabled } from '@/config/build/predicates';
import { device } from '@/platform/device';

export const aboveEdge = device.os === 'ios' ? 50 : 30; // points

/** Points that a list leaves below its last row, whose own buttons would lie under this one for good. */
export const roomForIntercom = () => (isIntercomEnabled(buildConfig) ? aboveEdge + 60 : 0);
