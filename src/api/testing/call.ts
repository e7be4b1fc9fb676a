import type { ClientMethods } from '../clientMethods';

/** What the site gets from one call of a member, and what the member makes of the answer. */
export interface Call<A = readonly unknown[]> {
  args: A;
  /** Method and address below wp-json/, or from the root when it begins with a slash. */
  sends: string;
  /** A record travels as JSON, a text as form text, a list as multipart form; none: {} (GET: no body). */
  body?: object | string | readonly string[];
  headers?: Record<string, string>; // lower-case names
  checks?: 'list' | 'record'; // none: a reading one takes any answer, a change whatever says that it's done
  gives?: 'response' | 'data field'; // none: the answer's data
}

export type Calls = { [Name in keyof ClientMethods]?: Call<Parameters<ClientMethods[Name]>> };

export const now = Date.UTC(2026, 0, 2);
export const picture = 'blob:picture';
export const signed = { accesstoken: 'token', appid: '42', appversion: '1.0' };
