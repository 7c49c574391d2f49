/** A template, compiled when the site is built: takes its values and gives markup. */
declare module '*.hbs' {
  const render: (values: object) => string;
  export default render;
}
