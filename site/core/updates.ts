import { sign } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import type { AppUpdateRecord } from '@/records/settings';

/**
 * A configuration as the app's vendor would push it. The key is for this site alone; development builds hold
 * its public half, assets/update-key.public.pem.
 */
export function signUpdate(styles: object): AppUpdateRecord {
  const data = JSON.stringify({ config: { styles } });
  const key = readFileSync(join(__dirname, '..', 'assets', 'update-key.pem'));
  return { data, sign: sign('sha256', Buffer.from(data), key).toString('base64') };
}
