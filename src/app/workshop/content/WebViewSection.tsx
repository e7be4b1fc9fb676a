/*
 * Loads one page into two web views, one that follows its content's height and reports pressed
 * links, and one with a given width of 300. Using the same page makes their sizing comparable.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { wrapHtml } from '@/common/htmlPages';
import { AutoheightWebView } from '@/content/webViews/AutoheightWebView';
import { ResizingWebView } from '@/content/webViews/ResizingWebView';
import { useTheme } from '@/store/useTheme';

import { Section } from '../components/Section';

/**
 * `wrapHtml` takes the CSS first and returns a function that takes the body. Zero margin removes
 * the browser's default body margin, which would otherwise add to the layout. Opening the
 * `details` element makes the page taller after it has loaded, so a height measured once would be
 * out of date.
 */
const page = wrapHtml('body { font: 16px sans-serif; margin: 0; }')(
  '<p>As high as its content, with <a href="https://club.example/groups/">a link</a>.</p><details><summary>More</summary><p>One</p><p>Two</p><p>Three</p></details>',
);

export function WebViewSection() {
  const { global } = useTheme();
  // Receives what `onLinkPress` passes, and the text under the first view shows it.
  const [pressed, setPressed] = useState('nothing yet');
  return (
    <Section title="Web views">
      <AutoheightWebView source={{ html: page }} onLinkPress={setPressed} />
      <Text style={global.textMeta}>Pressed: {pressed}</Text>
      <ResizingWebView source={{ html: page }} width={300} contentId="workshop" />
    </Section>
  );
}
