// Work done side by side whose results are used in order.
#pragma once

#include <QSemaphore>
#include <QSize>
#include <algorithm>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

// Calls make(0) ... make(count - 1) on up to `threads` threads, and take(i, result) for each on the caller's
// thread in order. Only a few results wait at any time.
template <typename Make, typename Take> void makeInOrder(int count, int threads, Make make, Take take)
{
    threads = std::min(threads, count);
    if (threads < 2) {
        for (int i = 0; i < count; ++i)
            take(i, make(i));
        return;
    }

    using Result = decltype(make(0));
    std::vector<std::optional<Result>> waiting(size_t(2 * threads));
    const auto place = [&](int i) -> std::optional<Result> & { return waiting[size_t(i) % waiting.size()]; };
    std::mutex mutex;
    std::condition_variable roomIsFree, nextIsMade; // small results come too often to wake all for each
    int next = 0, taken = 0;

    const auto work = [&] {
        std::unique_lock lock(mutex);
        while (next < count) {
            if (next - taken == int(waiting.size())) {
                roomIsFree.wait(lock);
                continue;
            }
            const int i = next++;
            lock.unlock();
            Result result = make(i);
            lock.lock();
            place(i) = std::move(result);
            if (i == taken)
                nextIsMade.notify_one();
        }
        roomIsFree.notify_one(); // so that one who still waits ends too
    };
    std::vector<std::jthread> workers;
    for (int i = 0; i < threads; ++i)
        workers.emplace_back(work);

    for (int i = 0; i < count; ++i) {
        std::unique_lock lock(mutex);
        nextIsMade.wait(lock, [&] { return place(i).has_value(); });
        Result result = std::move(*place(i));
        place(i).reset();
        ++taken;
        lock.unlock();
        roomIsFree.notify_one();
        take(i, std::move(result));
    }
}

// To be held while working on a picture. Very large ones would take gigabytes side by side: they wait for
// room.
inline std::shared_ptr<void> turnForPicture(QSize size)
{
    constexpr int room = 128; // megapixels
    static QSemaphore free(room);
    const int own = int(std::min<qint64>(room, qint64(size.width()) * size.height() >> 20));
    free.acquire(own);
    return {&free, [own](QSemaphore *shared) { shared->release(own); }};
}
