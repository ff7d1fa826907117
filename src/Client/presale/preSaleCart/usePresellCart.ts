import { computed, proxyRefs } from 'vue'
import { viewId } from '@/phone/address.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import {
  GetCartList,
  PresellCartOpType,
  UpdateCart,
  type PresellCartChange,
  type PresellCartLine,
} from '@/platform/PresellOrder.ts'
import { numSum } from '@/kit/format/decimal.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { InTurn } from '@/kit/sending/InTurn.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { UnderWay } from '@/kit/sending/UnderWay.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Operation = keyof typeof PresellCartOpType

/** The presale list: goods for the next presale order. Changes show at once, and are sent one after the other. */
export function usePresellCart() {
  const { view } = usePage()
  const record = useRecord(
    () => GetCartList({}),
    ({ BizData }) => BizData?.CartList,
  )
  const lines = computed(() => record.value ?? [])
  const ticked = computed(() => lines.value.filter(({ Release }) => Release))

  const changes = new UnderWay()
  const sending = new InTurn<PresellCartChange>(async (change) => {
    const request = UpdateCart(change).then((reply) => ({
      ...reply,
      Result: reply.Result && !!reply.BizData,
    }))
    const reply = await verifyIfLost(request, async () => {
      const { Result, BizData } = await GetCartList({})
      return Result ? isMade(change, BizData?.CartList ?? []) : undefined
    })
    if (!reply.Result) {
      toast(reply.Message || '没有保存，请稍后重试')
      // The screen showed the change already: the list tells how it really stands.
      return void reload()
    }
    view.fire(viewId('preSaleGoodsList'), 'pulldownRefreshGoods')
    if (change.OpType === PresellCartOpType.clear) void reload()
  })

  useEventListener(window, 'pagehide', () => sending.flush())

  /** Reloads the list, and once more if something was changed meanwhile: the answer may be older than the change. */
  const loading = new InTurn<void>(async () => {
    let before: number
    do {
      await changes.done()
      before = changes.count
      await record.renew()
    } while (before !== changes.count)
    if (record.failure && record.state !== 'failed') toast(record.failure)
  })
  const reload = () => loading.put()
  view.on('preSaleCart', reload)
  useShownAgain(reload)

  function send(operation: Operation, line?: PresellCartLine, UnitCount = line?.UnitCount ?? ''): void {
    const change: PresellCartChange = {
      CartId: line?.IdStr ?? '',
      UnitId: line?.UnitIdStr ?? '',
      UnitCount: String(UnitCount),
      Conversion: String(line?.Conversion ?? ''),
      Remark: line?.Remark ?? '',
      OpType: PresellCartOpType[operation],
    }
    const kind = operation === 'untick' ? 'tick' : operation
    void changes.add(sending.put(change, `${kind} ${change.CartId}`))
  }

  function update(operation: Operation, line: PresellCartLine, now: Partial<PresellCartLine>): void {
    // The line may have changed since a popup opened for it.
    const current = lines.value.find(({ IdStr }) => IdStr === line.IdStr)
    const changed = { ...(current ?? line), ...now }
    record.set(lines.value.map((one) => (one === current ? changed : one)))
    send(operation, changed)
  }

  return proxyRefs({
    record,
    lines,
    ticked,
    quantity: computed(() => numSum(ticked.value.map(({ UnitCount }) => UnitCount))),
    isAllTicked: computed(() => lines.value.length > 0 && ticked.value.length === lines.value.length),
    reload,
    update,
    /** Sends an emptied quantity, so that the platform says why it refuses it. Until then the line counts as 0. */
    sendEmpty(line: PresellCartLine): void {
      record.set(lines.value.map((one) => (one.IdStr === line.IdStr ? { ...one, UnitCount: 0 } : one)))
      send('count', line, '')
    },
    tickAll(Release: boolean): void {
      record.set(lines.value.map((line) => ({ ...line, Release })))
      send(Release ? 'tickAll' : 'untickAll')
    },
    remove(line: PresellCartLine): void {
      record.set(lines.value.filter(({ IdStr }) => IdStr !== line.IdStr))
      send('remove', line)
    },
    async clear(): Promise<void> {
      if (!(await confirm('确认清空预售单？', { title: '预售清单' }))) return
      record.set([])
      send('clear')
    },
    /** Settles when the platform has answered all changes. */
    settled: () => changes.done(),
  })
}

/** Whether a change shows in the list, so that it must have been made. */
function isMade(change: PresellCartChange, lines: readonly PresellCartLine[]): boolean {
  const line = lines.find(({ IdStr }) => IdStr === change.CartId)
  switch (change.OpType) {
    case PresellCartOpType.tick:
      return line?.Release === true
    case PresellCartOpType.untick:
      return line?.Release === false
    case PresellCartOpType.count:
      return String(line?.UnitCount) === change.UnitCount
    case PresellCartOpType.unit:
      return line?.UnitIdStr === change.UnitId
    case PresellCartOpType.remark:
      return (line?.Remark ?? '') === change.Remark
    case PresellCartOpType.remove:
      return !line
    case PresellCartOpType.tickAll:
      return lines.every(({ Release }) => Release)
    case PresellCartOpType.untickAll:
      return !lines.some(({ Release }) => Release)
    case PresellCartOpType.clear:
      return !lines.length
  }
}
