/**
 * The container's last script: it announces the app. The legacy entry page starts it when it is ready for it;
 * in a web view of its own there is no legacy page to do so, and the app starts by itself.
 */
import { legacyRecord } from '#base/legacy-record';
import { type ContainerApp, sendPageEvent } from '#base/page-events';
import { start } from './start';

const app: ContainerApp = { bootstrap: start };

sendPageEvent(document, 'container:lazyAppLoaded', app);
if (!legacyRecord()) void app.bootstrap();
