import { refuse } from './manners';

/** Two course plugins want keys of their own beside the member's token; the site hands them out. */
export const tutorKeys = { key: 'harbour-tutor', secret: 'harbour-tutor-secret' };
export const memberPressKey = 'harbour-memberpress';

const basic = `Basic ${Buffer.from(`${tutorKeys.key}:${tutorKeys.secret}`).toString('base64')}`;

type Headers = Readonly<Record<string, string>>;
interface Rule {
  paths: RegExp;
  code: string;
  isForGuests?: boolean; // members are known by their token
  isRight(headers: Headers, isMember: boolean): boolean;
}

const rules: readonly Rule[] = [
  {
    paths: /^\/wp-json\/fenwix-app\/tutor\/v1\//,
    code: 'tutor_rest_unauthorized',
    // Keys come with the sign-in: guests have none, and read what is open to all.
    isRight: ({ authorization }, isMember) => authorization === (isMember ? basic : 'Basic'),
  },
  {
    paths: /^\/wp-json\/tutor\/v1\//,
    code: 'tutor_rest_unauthorized',
    isRight: headers => headers['bypass-tutor'] !== undefined,
  },
  {
    paths: /^\/wp-json\/mp\/v1\/(?!courses\/authors)/,
    code: 'mp_unauthorized',
    isForGuests: true,
    isRight: headers => headers['memberpress-api-key'] === memberPressKey,
  },
];

export function checkKeys(path: string, headers: Headers, isMember: boolean): void {
  for (const { paths, code, isForGuests, isRight } of rules)
    if (paths.test(path) && !(isForGuests && isMember) && !isRight(headers, isMember))
      refuse(401, code, 'This request needs the plugin’s key.');
}
