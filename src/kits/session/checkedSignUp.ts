import type { FormBody } from '@/platform/http/types';
import type { TokenRecord } from '@/records/auth';
import type { RootState } from '@/store/state';

import { toTokenRecord } from './tokens';

/**
 * What the site has checked of somebody who signs up, and may have to pay before they are a member: the form, or the
 * account that came of a provider's.
 */
export function checkedSignUp({
  signup: { signupData: checked },
}: RootState):
  | { form: FormBody; account?: undefined }
  | { form?: undefined; account: TokenRecord }
  | undefined {
  if (!checked) return undefined;
  return 'form' in checked ? { form: checked } : { account: toTokenRecord(checked.data) };
}
