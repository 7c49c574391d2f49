/**
 * The files that make up the site, and what each is built from. The addresses are a contract between the
 * entry pages, the phone and the bank's servers, so they carry no hashes; only chunks that are loaded on
 * demand do.
 */
import { resolve } from 'node:path';
import { standInsBeside } from '#stand-ins/bank/site';

export const root = resolve(import.meta.dirname, '..');
export const sourceFolders = ['src', 'stand-ins', 'journeys', 'tools'];
/** Several people who build in one checkout each name a folder of their own. */
export const dist = resolve(root, process.env['QUENLO_DIST'] ?? 'dist');
/**
 * The site of the journeys has the engine's trial pages, too, and so has all that is served on this machine: one
 * build then does for both.
 */
export const withTrial = process.env['QUENLO_TRIAL'] === 'true';
export const siteFolder = resolve(dist, 'site');
export const standInFolder = standInsBeside(siteFolder);

/** Scripts that run before anything else on their page: classic scripts, each complete in itself. */
export const classicScripts: Readonly<Record<string, string>> = {
  'QVRWEB/QVJ/common/plugin.js': 'src/bridge/plugin.ts',
  'QVRWEB/bridge/kesl-js-bridge-linkout.js': 'src/bridge/linkout/linkout.ts',
  'r47/assets/intro/Intro_100.content.js': 'src/app/entry/intro/content.ts',
};

/** What a real phone and a map service bring along. It is built beside the site, so that none of it ships. */
export const standInScripts: Readonly<Record<string, string>> = {
  'QVRWEB/widgets/shell.js': 'stand-ins/phone/shell.ts',
  'maps/script.js': 'stand-ins/maps/script.ts',
};

/** The stand-in phone's home sheet: a module, which the phone's script loads when it is needed. */
export const homeSheet = { file: 'QVRWEB/widgets/home.js', entry: 'stand-ins/phone/home/sheet.ts' };

/** Entry pages, with the script blocks that stand inside them. */
export const entryPages: Readonly<Record<string, string>> = {
  'QVRWEB/ktcoreindex.html': 'src/legacy/entry/ktcoreindex.html',
  'r47/index.r47.html': 'src/app/entry/index.r47.html',
  'r47/update.html': 'src/compat/update.html',
  'r47/assets/intro/Intro_100.html': 'src/app/entry/intro/intro.html',
};

/** Folders that go into the site as they are. */
export const assets: Readonly<Record<string, string>> = {
  'r47/assets/icons': 'src/app/entry/icons',
  'r47/assets/images': 'src/domains/wealth/currency-trading/images',
  'r47/assets/images/regional': 'src/domains/rewards/bills-by-points/images',
  'r47/assets/images/regional/Intro': 'src/app/entry/intro/images',
  'r47/assets/images/regional/iamsmart': 'src/domains/accounts/identity-documents/images',
  'r47/assets/images/family': 'src/domains/servicing/family/images',
  'r47/assets/images/splash': 'src/domains/access/shared/images',
  'r47/assets/images/overseas': 'src/domains/cards/overseas-use/images',
  'r47/contents/images/accounts': 'src/domains/accounts/shared/images',
  'r47/contents/images/regional': 'src/domains/accounts/cheque-deposit/images',
  'r47/contents/images/debit-rewards': 'src/domains/rewards/debit-rewards/images',
  'r47/contents/images/family': 'src/domains/servicing/family/images',
  'r47/contents/images/overseas': 'src/domains/cards/overseas-use/images',
};

/**
 * Module scripts that share code: whichever of them loads first brings what it needs, and nothing runs
 * twice. A group takes the modules that its pattern matches; the last file is the entry that uses them all. All
 * else is cut into chunks by who needs it, so that a page loads what it uses.
 */
export interface ScriptFamily {
  readonly folder: string;
  readonly angular: boolean;
  readonly entries: Readonly<Record<string, string>>;
  /** Name of the script with the bundler's own few functions, which all others use. */
  readonly runtime: string;
  readonly groups: readonly ScriptGroup[];
  readonly sharedOnDemand?: readonly SharedGroup[];
}

interface ScriptGroup {
  readonly name: string;
  readonly test: RegExp;
  /** Takes only what the first screen needs. */
  readonly tags?: ['$initial'];
}

/**
 * Each set of screens would get a file of what only these share, and a screen a hundred such files. So what fifty
 * parts of the app need is one file, and what twenty need is one for each feature, or folder of `src`.
 */
interface SharedGroup {
  readonly name: string | ((module: string) => string);
  readonly minShareCount: number;
}

const roomOf = (module: string) => {
  const [, room] = /\/src\/(?:domains\/)?([\w-]+\/[\w-]+)\//.exec(module) ?? [];
  return room?.replace('/', '.') ?? 'packages';
};

/** Packages that both families need whole and at once: each is a file of its own, so that it comes only once. */
export const sharedPackages: Readonly<Record<string, string>> = {
  dompurify: 'r47/shared/markup.js',
  'big.js': 'r47/shared/decimals.js',
};

/** So is what this module names of our own code. */
export const sharedBase = { file: 'r47/shared/base.js', entry: 'src/base/at-start.ts' };

/** What the legacy pages begin with. It asks for all their other scripts, in their turn. */
export const legacyBoot = { file: 'QVRWEB/QVJ/common/boot.js', entry: 'src/legacy/boot/script.ts' };

export const legacyScripts: ScriptFamily = {
  folder: 'QVRWEB/Src/js',
  angular: false,
  entries: { 'kettro.scripts.postsignonloggedin.t58': 'src/legacy/pages/pages.ts' },
  runtime: 'kettro.scripts.runtime',
  groups: [
    {
      name: 'kettro.scripts.libs.t58',
      test: /node_modules|src\/base\/|src\/legacy\/toolkit\/|preload-helper/,
      tags: ['$initial'],
    },
    { name: 'kettro.scripts.e2e', test: /src\/legacy\/runtime\/crypto\//, tags: ['$initial'] },
    { name: 'kettro.scripts.common.t58', test: /src\/legacy\/runtime\//, tags: ['$initial'] },
  ],
};

export const containerScripts: ScriptFamily = {
  folder: 'r47',
  angular: true,
  entries: {
    'compat-base': 'src/app/entry/compat-base.ts',
    compat: 'src/app/entry/compat.ts',
    main: 'src/app/main.ts',
  },
  runtime: 'runtime',
  groups: [
    { name: 'vendor', test: /node_modules\/(?!zone)|preload-helper|oxc-project/, tags: ['$initial'] },
    { name: 'lumora-fw', test: /src\/(base|core)\//, tags: ['$initial'] },
    // With the first screens: what they share with later ones would get a script that nobody announces.
    { name: 'lumora-widgets', test: /src\/(lumora|business|domains)\//, tags: ['$initial'] },
  ],
  sharedOnDemand: [
    { name: 'common', minShareCount: 50 },
    { name: roomOf, minShareCount: 20 },
  ],
};

export const styleSheets: Readonly<Record<string, string>> = {
  'QVRWEB/Src/css/kettro.styles.presignon.css': 'src/legacy/styles.css',
  'QVRWEB/Src/css/kettro.styles.retina.css': 'src/look/retina-2x.css',
  'QVRWEB/Src/css/kettro.styles.retina3x.css': 'src/look/retina-3x.css',
  'QVRWEB/QVJ/common/kettro.styles.commonretina.css': 'src/look/retina-2x.css',
  'r47/styles.css': 'src/app/styles.css',
  'r47/assets/scale-factor': 'src/look/enlarged.css',
  'r47/assets/intro/intro.css': 'src/app/entry/intro/intro.css',
  'r47/assets/styles/retina-1x.css': 'src/look/retina-1x.css',
  'r47/assets/styles/retina-2x.css': 'src/look/retina-2x.css',
  'r47/assets/styles/retina-3x.css': 'src/look/retina-3x.css',
  'r47/assets/styles/retina-4x.css': 'src/look/retina-4x.css',
};
