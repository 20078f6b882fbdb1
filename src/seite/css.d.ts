/** A stylesheet as text: `import stil from './x.css' with { type: 'text' }`. */
declare module '*.css' {
  const text: string;
  export default text;
}
