/*
 * Stacks the four content sections in one fragment, in a fixed order; it holds no state and passes
 * them no props.
 */
import { HtmlSection } from './content/HtmlSection';
import { MediaSection } from './content/MediaSection';
import { ReadMoreSection } from './content/ReadMoreSection';
import { WebViewSection } from './content/WebViewSection';

/** One sample of each kind of content. */
export default function ContentPage() {
  return (
    <>
      <HtmlSection />
      <ReadMoreSection />
      <MediaSection />
      <WebViewSection />
    </>
  );
}
