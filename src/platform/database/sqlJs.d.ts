/** The same as `sql.js`, with its WebAssembly inside: no file to find at run time. */
declare module 'sql.js/dist/sql-wasm-inline.js' {
  export { default } from 'sql.js';
}
