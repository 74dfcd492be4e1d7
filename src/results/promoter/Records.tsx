/*
 * Describes each kind of record once, as a list of columns, and draws it as a table or as cards.
 * recordsOf ties a list to a component that picks the layout; in both, Cell calls the column's
 * `cell` function with the row. A new column thus appears in both layouts unless its cardLabel is
 * empty. Rows are keyed by id, so ids must be unique within a list.
 */
import type { ReactNode } from 'react';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { usePromoterColors } from './colors';
import { CopyButton, SourceBadge, StatusBadge } from './promoterElements';
import type { CommissionOrder, WithdrawalRecord } from './promoterRecords';
import { formatCurrency, formatPercent, middleEllipsis } from './promoterRules';

/**
 * `label` is also the React key, so it must be unique within its list.
 */
type Column<Row> = {
  label: string;
  /** Replaces `label` on a phone's card; "" leaves the column out of the card. */
  cardLabel?: string;
  /**
   * The least width in the table, and the column's weight when spare room is shared out. Cards
   * ignore it.
   */
  width: number;
  /** The most important amount, shown in bold. */
  isMain?: boolean;
  /**
   * A returned string gets the standard text style, and bold if isMain is set; an element is drawn
   * as it is, without regard to isMain.
   */
  cell: (row: Row) => ReactNode;
};

/**
 * Builds a column for a numeric field. Key ties it to the row type, so naming a text field fails
 * to compile. money('佣金', 96, 'gross', true) shows row.gross as currency in bold.
 */
const money = <Key extends string>(label: string, width: number, key: Key, isMain = false) => ({
  label,
  width,
  isMain,
  cell: (row: Record<Key, number>) => formatCurrency(row[key]),
});

/**
 * The card shows id and status above its fields, so their columns are left out there, as is the
 * rate; six fields remain. The widths add up to 1000, below which the table scrolls.
 */
const orderColumns: readonly Column<CommissionOrder>[] = [
  { label: '订单ID', cardLabel: '', width: 168, cell: ({ id }) => <OrderIdCell id={id} /> },
  { label: '来源', cardLabel: '分佣来源', width: 104, cell: ({ source }) => <SourceBadge source={source} /> },
  { label: '用户ID', width: 138, cell: ({ userId }) => middleEllipsis(userId) },
  { label: '订单规格', width: 88, cell: ({ spec }) => spec },
  money('订单金额', 96, 'amount'),
  { label: '比例', cardLabel: '', width: 70, cell: ({ rate }) => formatPercent(rate) },
  money('佣金', 96, 'gross', true),
  { label: '状态', cardLabel: '', width: 88, cell: ({ status }) => <StatusBadge status={status} /> },
  { label: '支付时间', width: 152, cell: ({ paidAt }) => paidAt },
];

/**
 * These widths add up to 1300, so this table starts scrolling sooner than the orders do.
 */
const withdrawalColumns: readonly Column<WithdrawalRecord>[] = [
  { label: '提现单号', cardLabel: '', width: 180, cell: ({ id }) => id },
  money('申请金额', 130, 'amount'),
  money('本月累计提现金额', 150, 'monthlyTotal'),
  money('应税金额', 120, 'taxableAmount'),
  money('预扣个税', 120, 'tax'),
  money('实际到账', 130, 'arrival', true),
  { label: '账户', width: 180, cell: ({ account }) => account },
  { label: '状态', cardLabel: '', width: 110, cell: ({ status }) => <StatusBadge status={status} /> },
  { label: '提现时间', width: 180, cell: ({ requestedAt }) => requestedAt },
];

type RecordsProps<Row> = { rows: readonly Row[]; isPhone: boolean };

/** Shows records as a table, on a phone as cards. */
const recordsOf = <Row extends { id: string; status: string }>(columns: readonly Column<Row>[], copied?: string) =>
  function Records({ rows, isPhone }: RecordsProps<Row>) {
    // Replaces the whole table, header included, whether there are no records or the filter leaves
    // none.
    if (!rows.length) return <Text text="没有符合条件的记录" />;
    if (!isPhone) return <Table columns={columns} rows={rows} />;
    return rows.map((row) => <RecordCard key={row.id} row={row} columns={columns} copied={copied} />);
  };

/**
 * Made once on load: calling recordsOf during render would give a new component type each time,
 * and React would remount the table and lose its measured width. Only the orders name something to
 * copy.
 */
export const Orders = recordsOf(orderColumns, '订单号');
export const Withdrawals = recordsOf(withdrawalColumns);

function Text({ text, isMain = false }: { text: string; isMain?: boolean }) {
  const colors = usePromoterColors();
  return (
    <Label
      numberOfLines={1}
      style={[styles.text, { color: isMain ? colors.title : colors.text }, isMain && styles.bold]}
    >
      {text}
    </Label>
  );
}

/**
 * Shortened on screen, but copied whole.
 */
const OrderIdCell = ({ id }: { id: string }) => (
  <View style={styles.line}>
    <Text text={middleEllipsis(id, 10, 6)} />
    <CopyButton value={id} name="订单号" />
  </View>
);

function Cell<Row>({ row, column: { cell, isMain } }: { row: Row; column: Column<Row> }) {
  const content = cell(row);
  // A bare number would pass through unwrapped, and React Native can't draw one outside a text
  // element, so `cell` functions turn numbers into strings.
  return typeof content === 'string' ? <Text text={content} isMain={isMain} /> : content;
}

type TableProps<Row> = { columns: readonly Column<Row>[]; rows: readonly Row[] };

/** As wide as the page; scrolls sideways if its columns need more. */
function Table<Row extends { id: string }>({ columns, rows }: TableProps<Row>) {
  const colors = usePromoterColors();
  // The scroll view's measured width; 0 until the first layout, when the column widths alone
  // decide.
  const [room, setRoom] = useState(0);
  const width = Math.max(
    room,
    columns.reduce((sum, column) => sum + column.width, 0),
  );
  // Growing by its own width gives a column a proportional part of the spare room. Orders in 1200
  // have 200 to share, so the id column gets 168 + 200 x 168 / 1000 = 201.6. Header and rows use
  // the same box, which keeps them aligned.
  const box = ({ width: share }: Column<Row>) => [styles.cell, { flexGrow: share, width: share }];
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => setRoom(Math.round(nativeEvent.layout.width))}
    >
      <View role="table" style={{ width }}>
        <View role="row" style={[styles.row, styles.head, { backgroundColor: colors.segmentBg }]}>
          {columns.map((column) => (
            <View key={column.label} role="columnheader" style={box(column)}>
              <Label style={[styles.text, styles.bold, { color: colors.text }]}>{column.label}</Label>
            </View>
          ))}
        </View>
        {rows.map((row) => (
          <View key={row.id} role="row" style={[styles.row, { borderColor: colors.border }]}>
            {columns.map((column) => (
              <View key={column.label} role="cell" style={box(column)}>
                <Cell row={row} column={column} />
              </View>
            ))}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

type CardProps<Row> = { row: Row; columns: readonly Column<Row>[]; copied?: string };

/**
 * The filter drops only an empty cardLabel; an undefined one passes, and `??` then falls back to
 * `label`. So `source` reads "分佣来源" and `userId` keeps "用户ID".
 */
function RecordCard<Row extends { id: string; status: string }>({ row, columns, copied }: CardProps<Row>) {
  const colors = usePromoterColors();
  return (
    <View style={[styles.card, { borderColor: colors.border, backgroundColor: colors.inputBg }]}>
      <View style={styles.line}>
        <Label style={[styles.id, { color: colors.title }]}>{row.id}</Label>
        {copied && <CopyButton value={row.id} name={copied} />}
      </View>
      <StatusBadge status={row.status} hasIcon />
      <View style={styles.fields}>
        {columns
          .filter(({ cardLabel }) => cardLabel !== '')
          .map((column) => (
            <CompactField key={column.label} label={column.cardLabel ?? column.label}>
              <Cell row={row} column={column} />
            </CompactField>
          ))}
      </View>
    </View>
  );
}

function CompactField({ label, children }: { label: string; children: ReactNode }) {
  const colors = usePromoterColors();
  return (
    <View style={styles.field}>
      <Label style={[styles.label, { color: colors.muted }]}>{label}</Label>
      {children}
    </View>
  );
}

/**
 * Two fields of 45% fit in a row and grow to fill it, and an odd last one takes a full row. Below
 * 128 + 10 + 128 = 266, the minimum width leaves one per row.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 19 },
  bold: { fontWeight: '700' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 52, borderBottomWidth: StyleSheet.hairlineWidth },
  head: { minHeight: 44, borderBottomWidth: 0, borderRadius: 10 },
  cell: { paddingHorizontal: 8 },
  card: { gap: 10, padding: 12, borderWidth: 1, borderRadius: 14 },
  id: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 19, fontWeight: '700' },
  fields: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  field: { flexGrow: 1, flexBasis: '45%', minWidth: 128, gap: 2 },
  label: { fontSize: 12, lineHeight: 17 },
});
