/*
 * Turns a guide's list of parts into headings, paragraphs, lists, grids and tables. Each part
 * picks its elements by the fields that are set, in the order of the list. The data holds only
 * translation keys, which are translated at render time and also serve as React keys, so a text
 * mustn't occur twice among siblings.
 */
import { type TextKey, t } from "~/core/texts/texts";
import styles from "./GameGuide.module.css";
import type { GuidePart, GuideTable } from "./gameGuides";

export function GameGuide({ parts }: { parts: GuidePart[] }) {
  return parts.map((part, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the parts never change, and two may have the same text
    <Part key={index} {...part} />
  ));
}

function Part({ gap, title, texts, bullets, example, grid, table }: GuidePart) {
  const style = { marginBottom: gap };
  // A part with texts ends here, so bullets, an example, a grid or a table beside them wouldn't be
  // shown. The gap goes below each single text.
  if (texts)
    return texts.map((text) =>
      title ? (
        <h4 key={text} className={`readable ${styles.title}`} style={style}>
          {t(text)}
        </h4>
      ) : (
        <p key={text} className={styles.paragraph} style={style}>
          {t(text)}
        </p>
      ),
    );
  return (
    <div style={style}>
      {bullets && <List className={styles.bullets} texts={bullets} />}
      {example && <List className={styles.example} texts={example} />}
      {grid && <Grid columns={grid} />}
      {table && <Table {...table} />}
    </div>
  );
}

const List = ({ className, texts }: { className?: string; texts: TextKey[] }) => (
  <ul className={className}>
    {texts.map((text) => (
      <li key={text}>{t(text)}</li>
    ))}
  </ul>
);

/**
 * The upper line identifies a column and must be unique in the grid, while the lower line may
 * repeat.
 */
const Grid = ({ columns }: { columns: NonNullable<GuidePart["grid"]> }) => (
  <div className={styles.grid}>
    {columns.map(([upper, lower, result]) => (
      <p key={upper}>
        <span>{t(upper)}</span>
        <br />
        <span className={result && `readable ${styles[result]}`}>{t(lower)}</span>
      </p>
    ))}
  </div>
);

const Lines = ({ texts }: { texts: TextKey[] }) =>
  texts.map((text) => (
    <span key={text} className={`readable ${styles.line}`}>
      {t(text)}
    </span>
  ));

/**
 * With 3 headers, a full row has 2 cells after its row header, each spanning 3 - 2 = 1 column. A
 * row with 1 such cell spans 3 - 1 = 2. Other row lengths wouldn't add up to the table's width.
 */
function Table({ variant, header, rows }: GuideTable) {
  return (
    <div className={styles.frame}>
      <table className={`${styles.table} ${styles[variant]}`}>
        <thead>
          <tr>
            {header.map((text) => (
              <th key={text} scope="col" className="readable">
                {t(text)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map(([first = [], ...others]) => (
            <tr key={first[0]}>
              <th scope="row">
                <Lines texts={first} />
              </th>
              {others.map((cell) => (
                <td key={cell[0]} colSpan={header.length - others.length}>
                  <Lines texts={cell} />
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
