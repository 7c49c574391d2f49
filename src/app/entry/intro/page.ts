import { makeJsBridge } from '#bridge/linkout/js-bridge';
import { showIntro } from './intro';

showIntro(location.search);

document
  .getElementById('scrollDown')
  ?.addEventListener('click', () => scrollTo(0, document.documentElement.scrollHeight));

// The phone shows the page in a web view of its own, which goes when the customer has seen enough.
const bridge = makeJsBridge();
for (const button of document.querySelectorAll('.close'))
  button.addEventListener('click', () => bridge.execute('genericClose'));
