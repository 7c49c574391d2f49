import js from '@eslint/js';
import angular from '@angular-eslint/eslint-plugin';
import angularTemplate from '@angular-eslint/eslint-plugin-template';
import * as templateParser from '@angular-eslint/template-parser';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';
import { chosenById } from './tools/lint/chosen-by-id.js';
import { nothingMadeUp } from './tools/lint/nothing-made-up.js';
import { rowsSayWhatTheyDo } from './tools/lint/rows-say-what-they-do.js';
import { noStateInModules, stateSaysHowLong } from './tools/lint/state-says-how-long.js';
import {
  noTextsInLegacyCode,
  noTextsInScreens,
  noTextsInTemplates,
} from './tools/lint/texts-stand-in-files.js';

/**
 * Shared by the selectors below, the ban on importing dompurify and the check of bound attributes
 * in templates, so that all three give the same advice.
 */
const markupRule =
  'Markup comes from safeMarkup, and is shown by [markup] or, in legacy pages, by showMarkup.';
/**
 * The ways by which a string becomes markup: assigning to a property, calling a method, naming the
 * property in a string, as in `'[innerHTML]'` among host bindings, and casting to `Markup`.
 * `toHTML` is here because Handlebars leaves unescaped what an object with such a method returns.
 */
const waysForMarkup = [
  'AssignmentExpression > MemberExpression.left[property.name=/^(innerHTML|outerHTML|srcdoc)$/]',
  'MemberExpression[property.name=/^(insertAdjacentHTML|createContextualFragment|setHTMLUnsafe|SafeString|bypassSecurityTrustHtml)$/]',
  'Literal[value=/^\\[?(innerHTML|outerHTML)\\]?$/]',
  ':matches(Property, MethodDefinition)[key.name="toHTML"]',
  'TSAsExpression > TSTypeReference[typeName.name="Markup"]',
];

/**
 * A regular expression as text, pasted without quotes into the two selectors below. Its anchors
 * keep a name like `windowWidth` from matching.
 */
const page = '/^(window|globalThis|self)$/';
/**
 * Finds `window as X` and `<X>window`, and in `window as unknown as X` the inner cast. It alone
 * stays in force for tests, journeys and the few files near the end of the configuration that are
 * let off the other selectors.
 */
const castPage = {
  selector: `:matches(TSAsExpression, TSTypeAssertion)[expression.name=${page}]`,
  message: 'Declare the global once, as src/base/page-globals.ts says, and use window.name.',
};
/**
 * Looks at the first argument only: `Object.assign(window, { a: 1 })` is reported,
 * `Object.assign({}, window)` is not. TypeScript types the result as an intersection, so a
 * misspelt global or a value of the wrong type would pass.
 */
const assignedPage = {
  selector: `CallExpression[callee.object.name='Object'][callee.property.name='assign'][arguments.0.name=${page}]`,
  message: 'Object.assign checks no types: use window.name = value, or setGlobals.',
};

const younger = 'The oldest web view lacks this: do without, or bring it in src/compat.';
/**
 * These match by name alone, whatever object the name belongs to, and `roundingMode` also as a key
 * among options. The last one finds lookbehind, `(?<=` and `(?<!`, in regular expression literals;
 * a named group such as `(?<year>` passes.
 */
const tooYoung = [
  'MemberExpression[property.name=/^(requestSubmit|canParse|(show|hide|toggle)Popover|startViewTransition|showPicker)$/]',
  'Identifier[name=/^(requestIdleCallback|roundingMode|OffscreenCanvas|CompressionStream)$/]',
  'Literal[regex.pattern=/\\(\\?<[=!]/]',
].map((selector) => ({ selector, message: younger }));

/** `KT.x?.()`, `KT.x?.y()` and `KT.x.y?.()`, but for a market's switches and the answer to whoever may be waiting. */
const silentCalls = [
  "CallExpression[optional=true]:matches([callee.object.name='KT'][callee.property.name!=/^get\\w+(Flag|Config)$/], [callee.object.object.name='KT'])",
  "CallExpression[callee.optional=true][callee.object.object.name='KT'][callee.property.name!=/^(resolve|reject)$/]",
].map((selector) => ({
  selector,
  message:
    'This does nothing, and says nothing, where the family is not loaded: call it plainly, or by withFamily.',
}));

/** `fillIn` leaves out a sentence whose value is missing, and with it the last words. */
const emptyName = 'A name is never empty: fillInName keeps it where a value is missing.';
/**
 * Alternatives for the selector that reports `fillIn` as the value of such a field, be it directly
 * or as a branch of one conditional or logical expression. `title: isNew ? fillIn(a) : b` is
 * reported, whereas `subtitle` is free, as the pattern is anchored at both ends.
 */
const names =
  'label|title|heading|ariaLabel|titleText|headerText|fieldTitle|dropdownTitle|buttonText|btnText|leftLabel|rightLabel|link|name';

/** Where no entry can be read, the customer would hear that there is none. */
const unreadIsNone = {
  selector: "CallExpression[callee.property.name='flatMap'][callee.object.callee.name='listed']",
  message: 'Let `listed` read the entries, too: if nobody can use any, the list is not empty, but unknown.',
};

/** In what is spread, the compiler finds no field that doesn't exist. */
const spreadLiteral = {
  selector: 'ObjectExpression > SpreadElement > ObjectExpression',
  message: 'Write these fields plainly: spread, a wrong name among them would go unnoticed.',
};

/**
 * Reports `new Date()` but not `new Date(2026, 0, 1)`, since only the call without arguments reads
 * the phone's clock. As a rule of its own it can be switched on for some folders; another
 * `no-restricted-syntax` entry for them would replace the whole list of selectors there.
 */
const noBareDate = {
  create: (context) => ({
    'NewExpression[callee.name="Date"][arguments.length=0]': (node) =>
      context.report({
        node,
        message: "The day that counts is the bank's: today(). What only notes the moment takes now().",
      }),
  }),
};

/**
 * The first entry holds for all .ts files, and `projectService` gives it the types that the
 * type-checked rules need. The middle entries add rules by folder, and their `ignores` say who is
 * let off: samples, for instance, may hold made-up texts. The last three loosen what came before
 * and must stay last. One of them sets `no-restricted-syntax` to `castPage` alone, which drops all
 * the other selectors for its files, so a selector that shall bind tests as well has to be added
 * there, too.
 */
export default defineConfig(
  globalIgnores(['dist/']),
  {
    files: ['**/*.ts'],
    extends: [js.configs.recommended, tseslint.configs.recommendedTypeChecked],
    plugins: { '@angular-eslint': angular },
    processor: angularTemplate.processors['extract-inline-html'],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname } },
    rules: {
      eqeqeq: ['error', 'smart'],
      'no-console': ['error', { allow: ['warn'] }],
      'no-implied-eval': 'off',
      'no-restricted-imports': ['error', { name: 'dompurify', message: markupRule }],
      'no-restricted-syntax': [
        'error',
        castPage,
        assignedPage,
        ...tooYoung,
        ...silentCalls,
        unreadIsNone,
        spreadLiteral,
        {
          selector: `Property[key.name=/^(${names})$/] > :matches(CallExpression, :matches(ConditionalExpression, LogicalExpression) > CallExpression)[callee.name="fillIn"]`,
          message: emptyName,
        },
        ...waysForMarkup.map((selector) => ({ selector, message: markupRule })),
      ],
      '@typescript-eslint/no-implied-eval': 'error',
      '@typescript-eslint/consistent-type-imports': 'off',
      // Many modules add to one interface, each beside its code.
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'always' }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      '@typescript-eslint/unbound-method': 'off',
      '@angular-eslint/no-empty-lifecycle-method': 'error',
      '@angular-eslint/use-lifecycle-interface': 'error',
      '@angular-eslint/use-pipe-transform-interface': 'error',
    },
  },
  {
    files: ['src/**/*.ts'],
    plugins: { quenlo: { rules: { 'state-says-how-long': stateSaysHowLong } } },
    rules: { 'quenlo/state-says-how-long': 'error' },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['src/base/storage.ts', '**/*.test.ts', '**/testing/**'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['localStorage', 'sessionStorage'].map((name) => ({
          name,
          message: 'The browser may refuse it at any time: use local and tab of #base/storage.',
        })),
      ],
    },
  },
  {
    // What a reply lacks would read "undefined": `joined` and `fillIn` take it.
    files: ['src/{legacy/pages,domains,business}/**/*.ts'],
    ignores: ['**/*.test.ts'],
    rules: {
      '@typescript-eslint/restrict-plus-operands': ['error', { allowNullish: false }],
      '@typescript-eslint/restrict-template-expressions': [
        'error',
        { allowNullish: false, allowNumber: true },
      ],
    },
  },
  {
    files: ['src/{legacy/pages,domains,business}/**/*.ts'],
    ignores: ['**/*.test.ts'],
    plugins: {
      state: { rules: { 'none-in-modules': noStateInModules } },
      days: { rules: { 'none-of-the-phone': noBareDate } },
    },
    rules: { 'state/none-in-modules': 'error', 'days/none-of-the-phone': 'error' },
  },
  {
    files: ['src/{legacy/pages,domains,business}/**/*.ts'],
    ignores: ['**/*.test.ts', '**/testing/**', '**/*.samples.ts'],
    plugins: { told: { rules: { 'nothing-made-up': nothingMadeUp, 'chosen-by-id': chosenById } } },
    rules: { 'told/nothing-made-up': 'error', 'told/chosen-by-id': 'error' },
  },
  {
    files: ['src/bank/groups/*.ts'],
    plugins: { bank: { rules: { 'rows-say-what-they-do': rowsSayWhatTheyDo } } },
    rules: { 'bank/rows-say-what-they-do': 'error' },
  },
  {
    files: ['**/*.html'],
    ignores: ['src/legacy/**', 'src/app/entry/**'],
    languageOptions: { parser: templateParser },
    plugins: { '@angular-eslint/template': angularTemplate },
    rules: {
      'no-restricted-syntax': [
        'error',
        { selector: 'BoundAttribute[name=/^(innerHTML|outerHTML|srcdoc)$/i]', message: markupRule },
        {
          selector: 'Binary[operation="+"] > :matches(SafePropertyRead, SafeKeyedRead, SafeCall)',
          message: 'What is missing would read "undefined": joined and fillIn take it.',
        },
        {
          selector:
            ':matches(BoundAttribute[name=/^(aria-label|ariaLabel|a11yAria|alt|label|labelText|heading|title)$/], Element[name=/^(.*button|a|h[1-6]|label|legend|summary|th)$/] > :matches(BoundText, BoundAttribute[name=text])) Call[receiver.name="fillIn"]',
          message: emptyName,
        },
      ],
      '@angular-eslint/template/alt-text': 'error',
      '@angular-eslint/template/button-has-type': ['error', { ignoreWithDirectives: ['app-option'] }],
      '@angular-eslint/template/click-events-have-key-events': 'error',
      '@angular-eslint/template/interactive-supports-focus': 'error',
      '@angular-eslint/template/label-has-associated-control': [
        'error',
        { controlComponents: ['lumora-uiux-toggle-button', 'lumora-uiux-v2-checkbox'] },
      ],
      '@angular-eslint/template/no-positive-tabindex': 'error',
      '@angular-eslint/template/valid-aria': 'error',
    },
  },
  {
    files: ['src/**/*.ts/*.html'],
    ignores: ['**/*.test.ts/*', '**/*.samples.ts/*', '**/testing/**'],
    plugins: { texts: { rules: { 'none-in-screens': noTextsInScreens } } },
    rules: { 'texts/none-in-screens': 'error' },
  },
  {
    files: ['src/legacy/{pages,runtime}/**/*.ts'],
    ignores: ['**/*.test.ts', '**/analytics/**'],
    plugins: { texts: { rules: { 'none-in-code': noTextsInLegacyCode } } },
    rules: { 'texts/none-in-code': 'error' },
  },
  { files: ['src/legacy/**/*.hbs'], ignores: ['**/testing/**'], processor: noTextsInTemplates() },
  {
    files: ['tools/**/*.ts', 'stand-ins/bank/**/*.ts', '**/*.test.ts', 'journeys/**/*.ts'],
    rules: { 'no-console': 'off' },
  },
  {
    files: [
      'src/base/markup.ts',
      'src/base/page-globals.ts',
      'src/legacy/toolkit/templates.ts',
      '**/*.test.ts',
      '**/testing/**/*.ts',
      'journeys/**/*.ts',
    ],
    rules: { 'no-restricted-imports': 'off', 'no-restricted-syntax': ['error', castPage] },
  },
  {
    files: ['**/*.test.ts'],
    rules: {
      '@typescript-eslint/no-unsafe-assignment': 'off',
      '@typescript-eslint/no-unsafe-member-access': 'off',
      '@typescript-eslint/no-unsafe-call': 'off',
      '@typescript-eslint/no-unsafe-argument': 'off',
      '@typescript-eslint/no-unsafe-return': 'off',
    },
  },
);
