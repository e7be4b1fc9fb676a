import { barStyleFor, brightnessPage } from './CoverImageStatusBarController';

test.each([
  ['{"statusBrightness":255}', 'dark-content'],
  ['{"statusBrightness":128}', 'dark-content'],
  ['{"statusBrightness":127}', 'light-content'],
  ['{"height":12}', undefined],
  ['not JSON', undefined],
])('%s gives %s', (message, style) => expect(barStyleFor(message)).toBe(style));

test("an address can't end the page's script", () => {
  expect(brightnessPage('https://a.example/</script><script>alert(1)')).not.toContain('</script><script>');
});
