/*
 * Checks what a failed request does to permissions granted before: a refusal clears them, a broken
 * connection leaves them.
 */
import { makeAction } from '@/store/actions';

import { permissions } from './permissions';

const granted = makeAction('PERMISSIONS_REQUEST_SUCCESS', { permissions: { can_create_activity: true } });

test.each([
  ['the site refuses to tell', 'rest_forbidden', {}],
  ['the connection broke', 'no_connection', { can_create_activity: true }],
])('what a member may do when %s', (_name, error, data) => {
  // Follows a success, because an empty start couldn't show the difference.
  const failed = makeAction('PERMISSIONS_REQUEST_FAILURE', { error });
  expect([granted, failed].reduce(permissions, undefined)).toMatchObject({ data, error });
});
