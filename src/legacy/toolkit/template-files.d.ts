/** A template, compiled when the site is built: takes its values and gives markup. */
declare module '*.hbs' {
  const render: import('#legacy/toolkit/templates').Render;
  export default render;
}
