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
  isOutsideOnly?: boolean; // in a batch the site asks itself, and the member's token has done
  isRight(headers: Headers, isMember: boolean): boolean;
}

const rules: readonly Rule[] = [
  {
    paths: /^\/wp-json\/fenwix-app\/tutor\/v1\//,
    code: 'tutor_rest_unauthorized',
    isOutsideOnly: true,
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

export function checkKeys(
  path: string,
  { headers, inBatch }: { headers: Headers; inBatch: boolean },
  isMember: boolean,
): void {
  for (const { paths, code, isForGuests, isOutsideOnly, isRight } of rules) {
    const isExempt = !paths.test(path) || (isForGuests && isMember) || (isOutsideOnly && inBatch);
    if (!isExempt && !isRight(headers, isMember)) refuse(401, code, 'This request needs the plugin’s key.');
  }
}
