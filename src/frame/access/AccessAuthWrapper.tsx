import type { ReactNode } from 'react';

import type { AccessRecord } from '@/records/common';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

/** A guest's tap on a closed list item asks for the sign-in; members go on and read why it is closed. */
export const AccessAuthWrapper = ({
  item,
  children,
}: {
  item: { fx_access?: AccessRecord };
  children?: ReactNode;
}) => (item.fx_access?.can_access === false ? <AuthWrapper>{children}</AuthWrapper> : children);
