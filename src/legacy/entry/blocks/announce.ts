import { announceContainer } from '../../host/container-files';

// The first screen will be the container's: the line need not stand idle until its turn comes.
if (new URLSearchParams(location.search).get('ruleVer') === 'V2') announceContainer((path) => `/r47${path}`);
