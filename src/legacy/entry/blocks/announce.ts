/** Asks ahead for what the start will need and only the page's address tells. */
import { settings } from '#base/settings';
import { getUrl, plainLocale, textsUrl } from '../../boot/downloads';
import { addLink, announceContainer, announceScript } from '../../host/container-files';
import { parseParams } from '../../record/query';

const parameters = parseParams(location.search);

/** The browser hands it only to a request of the same kind. */
const announceDocument = (href: string, crossOrigin: 'anonymous' | 'use-credentials') =>
  addLink({ rel: 'preload', as: 'fetch', href, crossOrigin });

// No legacy script runs without them, so they must not wait in line behind the container.
announceDocument(textsUrl(plainLocale(parameters.get('locale'))), 'anonymous');

// These run one after another; nothing keeps them from coming side by side.
announceScript('/QVRWEB/QVJ/common/boot.js');
for (const name of ['shared/base', 'shared/markup', 'shared/decimals'])
  announceScript(getUrl('R47', `${name}.js`));
for (const name of ['runtime', 'libs.t58', 'e2e', 'common.t58', 'postsignonloggedin.t58'])
  announceScript(getUrl('KTSRC', `js/kettro.scripts.${name}.js`));

// The first screen will be the container's: the line need not stand idle until its turn comes.
if (parameters.get('ruleVer') === 'V2') {
  announceContainer((path) => `/r47${path}`);
  const server = settings.serverBaseUrl.replace(/\/$/, '');
  announceDocument(`${server}${settings.services.rules.v2}/common.json`, 'use-credentials');
}
