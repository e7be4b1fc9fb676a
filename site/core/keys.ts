import { refuse } from './manners';

/** Two course plugins want keys of their own beside the member's token; the site hands them out. */
export const tutorKeys = { key: 'harbour-tutor', secret: 'harbour-tutor-secret' };
export const memberPressKey = 'harbour-memberpress';

const basic = `Basic ${Buffer.from(`${tutorKeys.key}:${tutorKeys.secret}`).toString('base64')}`;

type Headers = Readonly<Record<string, string>>;
const rules: readonly { paths: RegExp; code: string; isRight(headers: Headers): boolean }[] = [
  {
    paths: /^\/wp-json\/fenwix-app\/tutor\/v1\//,
    code: 'tutor_rest_unauthorized',
    isRight: ({ authorization }) => authorization === basic,
  },
  {
    paths: /^\/wp-json\/tutor\/v1\//,
    code: 'tutor_rest_unauthorized',
    isRight: headers => headers['bypass-tutor'] !== undefined,
  },
  {
    paths: /^\/wp-json\/mp\/v1\//,
    code: 'mp_unauthorized',
    isRight: headers => headers['memberpress-api-key'] === memberPressKey,
  },
];

export function checkKeys(path: string, headers: Headers): void {
  for (const { paths, code, isRight } of rules)
    if (paths.test(path) && !isRight(headers)) refuse(401, code, 'This request needs the plugin’s key.');
}
