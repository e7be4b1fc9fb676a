import { mayCarryToken, toSiteScheme } from './token';

// Scheme, host and port must all match, except that an https address also suits an http site.
// Letter case and a default port such as `:443` make no difference. Text before an `@` is no host,
// and addresses without a scheme of their own or with backslashes are refused.
test.each<[address: string | undefined, site: string | null, may: boolean]>([
  ['https://site.example/wp-content/a.png', 'https://site.example/', true],
  ['HTTPS://SITE.example:443/a', 'https://site.example/blog', true],
  ['https://site.example?x', 'http://site.example', true],
  ['http://site.example/a', 'http://site.example', true],
  ['http://127.0.0.1:4100/a', 'http://127.0.0.1:4100', true],
  ['http://[::1]:4100/a', 'http://[::1]:4100', true],
  ['http://site.example/a', 'https://site.example', false],
  ['https://www.site.example/a', 'https://site.example', false],
  ['https://site.example:8443/a', 'https://site.example', false],
  ['http://127.0.0.1:4101/a', 'http://127.0.0.1:4100', false],
  ['https://site.example.evil.example/', 'https://site.example', false],
  ['https://site.example@evil.example/', 'https://site.example', false],
  ['https://evil.example\\@site.example/', 'https://site.example', false],
  ['https:\\\\site.example/', 'https://site.example', false],
  ['//site.example/a', 'https://site.example', false],
  ['blob:https://site.example/a', 'https://site.example', false],
  ['', 'https://site.example', false],
  [undefined, null, false],
])('%s may carry the token of %s: %s', (address, site, may) => {
  expect(mayCarryToken(address, site)).toBe(may);
});

test.each([
  ['http://site.example/a?b=http://c', 'https://site.example', 'https://site.example/a?b=http://c'],
  ['http://site.example:80/a', 'https://site.example', 'https://site.example/a'],
  ['http://site.example:8080/a', 'https://site.example:8080', 'https://site.example:8080/a'],
  ['http://other.example/a', 'https://site.example', 'http://other.example/a'],
  ['http://site.example/a', 'http://site.example', 'http://site.example/a'],
  ['//other.example/a', 'http://site.example', 'http://other.example/a'],
  ['//other.example/a', null, 'https://other.example/a'],
])('%s is loaded for %s as %s', (address, site, loaded) => {
  expect(toSiteScheme(address, site)).toBe(loaded);
});
